// Heads, put together from the parts of the avatar style "Adventurer".
import {createAvatar} from '@dicebear/core';
import * as adventurer from '@dicebear/adventurer';

let uses = 0;
// options: hair, eyes, eyebrows, mouth, glasses, earrings, features: a name or none; skin, hairColor: "rrggbb".
export const head = ({skin, hairColor, ...parts}) => {
  const options = {seed: 'gullwake', skinColor: [skin], hairColor: [hairColor ?? '0e0e0e']};
  for (const part of ['hair', 'glasses', 'earrings', 'features']) options[part + 'Probability'] = parts[part] ? 100 : 0;
  for (const [part, name] of Object.entries(parts)) {
    if (!name) continue;
    options[part] = [].concat(name);
    const known = adventurer.schema.properties[part].items.enum;
    if (!options[part].every(one => known.includes(one))) throw new Error(`no ${part} "${name}", only ${known.sort()}`);
  }
  const id = `h${uses++}_`;
  return (
    createAvatar(adventurer, options)
      .toString()
      // Without the mask that cuts long hair at the avatar's square.
      .replace(/ mask="url\(#viewboxMask\)"/, '')
      .replace(/<metadata[\s\S]*?<\/metadata>/, '')
      .replace(/^<svg[^>]*>/, '')
      .replace(/<\/svg>$/, '')
      .replace(/id="([^"]+)"/g, `id="${id}$1"`)
      .replace(/url\(#([^)]+)\)/g, `url(#${id}$1)`)
      .replace(/href="#([^"]+)"/g, `href="#${id}$1"`)
  );
};
