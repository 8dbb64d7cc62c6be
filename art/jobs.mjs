import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {aimsOf} from '../content/sheets/beasts.mjs';
import {eventTable} from '../content/sheets/events.mjs';
import {strikesOf} from '../content/sheets/heroes.mjs';

// What there is to make. This list is read at every build, so it loads nothing heavy: the modules named here do.
// A job is made anew when its arguments, its module or what that imports, or one of the files that it `uses` change.
// `weight`: about how long a job takes, 1 if it isn't said. Long ones start first.
const shares = (id, job, parts) =>
  Array.from({length: parts}, (_, i) => ({...job, id: `${id}/${i}`, args: [i, parts]}));

const TUNES = [
  'Main_Music_4',
  'Home',
  'StoryScene',
  'ShopScene',
  'Combat',
  'Combat2',
  'Arena',
  'Boss',
  'Guild',
  'Fair',
];
const SONGS = {Home: 'Neo Đậu Vịnh Trăng', StoryScene: 'Theo Cánh Hải Âu', ShopScene: 'Chợ Nổi Ban Mai'};
const ICONS = ['icons.json'];
const kindsOfEvents = () => {
  const {newcomers, rounds} = eventTable();
  return Object.fromEntries([...newcomers, ...rounds].map(event => [event.key_event, event.type_condition]));
};

export const jobs = here => {
  const content = file => JSON.parse(readFileSync(join(here, '../content', file)));
  const looks = content('looks.json');
  const {beasts, bosses} = content('creatures.json');
  return [
    {id: 'theme/ui', module: 'theme', make: 'theme', weight: 9},
    {id: 'theme/marks', module: 'marks', make: 'marks', weight: 6},
    {id: 'theme/market', module: 'market', make: 'market', uses: ICONS},
    {id: 'theme/prizes', module: 'prizes', make: 'prizes', weight: 6},
    {id: 'theme/honours', module: 'honours', make: 'honours'},
    {id: 'background/festival', module: 'festival', make: 'festival', weight: 5},
    {id: 'theme/events', module: 'festival', make: 'decorations'},
    ...['games', 'chessBoard', 'wineRack'].map(make => ({id: `theme/${make}`, module: 'games', make, weight: 2})),
    {id: 'events', module: 'festival', make: 'pictures', args: [kindsOfEvents()], uses: ICONS, weight: 3},
    {id: 'theme/harbour', module: 'harbour', make: 'buildings', weight: 6},
    {id: 'theme/guild', module: 'harbour', make: 'fittings'},
    {id: 'background/lagoon', module: 'harbour', make: 'lagoon', weight: 5},
    {id: 'background/guild_hall', module: 'harbour', make: 'hallInside', weight: 5},
    ...['vault', 'yard'].map(make => ({id: `background/${make}`, module: 'treasury', make, weight: 5})),
    ...['treasury', 'offerings', 'auction', 'training'].map(make => ({
      id: `theme/${make}`,
      module: 'treasury',
      make,
      weight: 2,
    })),
    {id: 'guild/emblems', module: 'heraldry', make: 'emblems', weight: 2},
    {id: 'theme/post', module: 'post', make: 'atlas'},
    {id: 'theme/ports', module: 'ports', make: 'atlas'},
    {id: 'theme/league', module: 'league', make: 'atlas'},
    {id: 'background/league', module: 'league', make: 'evening', weight: 5},
    {id: 'theme/guide', module: 'guide', make: 'atlas'},
    {id: 'background/storm', module: 'guide', make: 'storm', weight: 5},
    {id: 'theme/icons', module: 'icons', make: 'featureIcons', uses: ICONS, weight: 2},
    {id: 'icons/data', module: 'icons', make: 'dataIcons', uses: ICONS, weight: 7},
    {id: 'icons/resources', module: 'icons', make: 'builtIn', uses: ICONS},
    {id: 'theme/effects', module: 'effects', make: 'textures', uses: ICONS},
    {id: 'theme/stage', module: 'stage', make: 'sprites'},
    {id: 'effects', module: 'effects', make: 'effectBundles', uses: ICONS, weight: 3},
    {id: 'amulets', module: 'effects', make: 'amulets', uses: ICONS, weight: 2},
    {id: 'fonts', module: 'fonts', make: 'fonts'},
    ...['home', 'sea', 'open_sea', 'plain'].map(name => ({
      id: `background/${name}`,
      module: 'backgrounds',
      make: 'background',
      args: [name],
      weight: 5,
    })),
    ...['hold', 'forge'].map(name => ({
      id: `background/${name}`,
      module: 'hold',
      make: 'room',
      args: [name],
      weight: 5,
    })),
    {id: 'background/armoury', module: 'armoury', make: 'room', weight: 5},
    {id: 'theme/armoury', module: 'armoury', make: 'tools'},
    {id: 'background/moonlit', module: 'recruit', make: 'moonlit', weight: 5},
    {id: 'theme/recruit', module: 'recruit', make: 'recruit', weight: 3},
    ...['morning', 'dusk', 'night'].map(hour => ({
      id: `background/fair_${hour}`,
      module: 'fair',
      make: 'quay',
      args: [hour],
      weight: 5,
    })),
    {id: 'background/fair_roads', module: 'fair', make: 'roads', weight: 5},
    {id: 'sounds/fair', module: 'clatter', make: 'sounds'},
    {id: 'theme/fair', module: 'fair', make: 'stalls', weight: 2},
    ...['booths', 'ships', 'dice'].map(name => ({id: `theme/${name}`, module: 'booths', make: name, weight: 2})),
    {id: 'background/arena', module: 'arena', make: 'arena', args: ['arena', 'day'], weight: 5},
    {id: 'background/arena_night', module: 'arena', make: 'arena', args: ['arena_night', 'night'], weight: 5},
    {id: 'background/arena_hall', module: 'arena', make: 'hall', weight: 3},
    {id: 'theme/arena', module: 'arena', make: 'atlas', weight: 3},
    {id: 'theme/boats', module: 'arena', make: 'boats'},
    {id: 'theme/hold', module: 'hold', make: 'furniture', weight: 2},
    ...shares('grounds', {module: 'grounds', make: 'grounds', weight: 4}, 5),
    ...TUNES.map(name => ({
      id: `music/${name}`,
      module: 'music',
      make: 'music',
      args: [name, SONGS[name]],
      weight: 100,
    })),
    {id: 'music/titles', module: 'music', make: 'titles', args: [SONGS]},
    ...[1, 2, 3, 4, 5, 6, 7, 8].map(number => ({
      id: `map/${number}`,
      module: 'maps',
      make: 'map',
      args: [number],
      weight: 4,
    })),
    {id: 'theme/chart', module: 'maps', make: 'chartSprites', weight: 2},
    {id: 'banners', module: 'banners', make: 'banners', uses: ['../content/sheets/story.mjs'], weight: 2},
    ...shares('sounds', {module: 'sounds', make: 'effects', weight: 6}, 4),
    {id: 'music/groups', module: 'music', make: 'groups'},
    ...content('heroes.json')
      .filter(({id}) => looks[id])
      .map(({id, element}) => ({
        id: `hero/${id}`,
        module: 'puppets',
        make: 'hero',
        args: [{id, element, strikes: strikesOf(id)}, looks[id]],
      })),
    ...beasts.map(({id}) => ({id: `beast/${id}`, module: 'beasts', make: 'beast', args: [id, aimsOf(id)], weight: 4})),
    {id: 'background/cove', module: 'cove', make: 'cove', weight: 5},
    {id: 'theme/cove', module: 'cove', make: 'nest'},
    ...['strait', 'grotto'].map(name => ({id: `background/${name}`, module: 'lair', make: name, weight: 5})),
    {id: 'theme/lair', module: 'lair', make: 'sprites'},
    ...bosses.map(({id}) => ({id: `boss/${id}`, module: 'creatures', make: 'boss', args: [id], weight: 2})),
  ];
};
