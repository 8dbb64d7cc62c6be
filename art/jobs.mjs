import {readFileSync} from 'node:fs';
import {join} from 'node:path';

// What there is to make. This list is read at every build, so it loads nothing heavy: the modules named here do.
// A job is made anew when its module, the files it `uses`, its arguments or anything in lib/ change.
// `weight`: long jobs start first.
const shares = (id, job, parts) => Array.from({length: parts}, (_, i) => ({...job, id: `${id}/${i}`, args: [i, parts]}));

const ICONS = ['icons.json', 'scenery.mjs', 'wardrobe.mjs', 'weapons.mjs'];
const PUPPETS = ['puppets.mjs', 'motions.mjs', 'wardrobe.mjs', 'weapons.mjs', 'scenery.mjs'];
const EFFECTS = [...PUPPETS, 'icons.mjs', 'icons.json'];

export const jobs = here => {
  const content = file => JSON.parse(readFileSync(join(here, '../content', file)));
  const looks = content('looks.json');
  const {beasts, bosses} = content('creatures.json');
  return [
    {id: 'theme/ui', module: 'theme', make: 'theme', weight: 9},
    {id: 'theme/marks', module: 'marks', make: 'marks', uses: ['scenery.mjs'], weight: 6},
    {id: 'theme/icons', module: 'icons', make: 'featureIcons', uses: ICONS, weight: 2},
    {id: 'icons/data', module: 'icons', make: 'dataIcons', uses: ICONS, weight: 7},
    {id: 'icons/resources', module: 'icons', make: 'builtIn', uses: ICONS},
    {id: 'theme/effects', module: 'effects', make: 'textures', uses: EFFECTS},
    {id: 'effects', module: 'effects', make: 'effectBundles', uses: EFFECTS, weight: 3},
    {id: 'loops', module: 'effects', make: 'loops', uses: EFFECTS},
    {id: 'amulets', module: 'effects', make: 'amulets', uses: EFFECTS, weight: 2},
    {id: 'fonts', module: 'fonts', make: 'fonts'},
    ...['home', 'sea', 'plain'].map(name => ({id: `background/${name}`, module: 'backgrounds', make: 'background', args: [name],
        uses: ['scenery.mjs'], weight: 5})),
    ...shares('grounds', {module: 'grounds', make: 'grounds', uses: ['scenery.mjs'], weight: 4}, 5),
    ...['Home', 'Combat', 'Combat2', 'StoryScene',
        'ShopScene'].map(name => ({id: `music/${name}`, module: 'sounds', make: 'music', args: [name], weight: 8})),
    ...[1, 2, 3, 4, 5, 6, 7, 8].map(number => ({id: `map/${number}`, module: 'maps', make: 'map', args: [number], uses: ['scenery.mjs'], weight: 4})),
    {id: 'banners', module: 'maps', make: 'banners', uses: ['scenery.mjs', '../content/sheets/story.mjs'], weight: 2},
    ...shares('sounds', {module: 'sounds', make: 'effects', weight: 6}, 4),
    {id: 'music/groups', module: 'sounds', make: 'groups'},
    ...content('heroes.json').filter(({id}) => looks[id]).map(({id, element}) => (
      {id: `hero/${id}`, module: 'puppets', make: 'hero', args: [{id, element}, looks[id]], uses: PUPPETS})),
    ...[...beasts.map(({id}) => ['beast', id]),
        ...bosses.map(({id}) => ['boss', id])].map(args => ({id: args.join('/'), module: 'creatures', make: 'creature', args, uses: PUPPETS,
        weight: 2})),
  ];
};
