import {readFileSync} from 'node:fs';
import {join} from 'node:path';

// What there is to make. This list is read at every build, so it loads nothing heavy: the modules named here do.
// A job is made anew when its module, the files it `uses`, its arguments or anything in lib/ change.
// `weight`: long jobs start first.
export const jobs = here => {
  const content = file => JSON.parse(readFileSync(join(here, '../content', file)));
  const looks = content('looks.json');
  return [
    {id: 'theme/ui', module: 'theme', make: 'theme', weight: 9},
    {id: 'fonts', module: 'fonts', make: 'fonts'},
    ...content('heroes.json').filter(({id}) => looks[id]).map(({id, element}) => (
      {id: `hero/${id}`, module: 'puppets', make: 'hero', args: [{id, element}, looks[id]], uses: ['motions.mjs', 'wardrobe.mjs', 'weapons.mjs']})),
  ];
};
