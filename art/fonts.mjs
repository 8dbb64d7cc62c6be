import {readFileSync} from 'node:fs';

const FILES = {
  'Baloo2-600': 'baloo-2/600SemiBold/Baloo2_600SemiBold',
  'Baloo2-700': 'baloo-2/700Bold/Baloo2_700Bold',
  'Baloo2-800': 'baloo-2/800ExtraBold/Baloo2_800ExtraBold',
  NotoEmoji: 'noto-emoji/700Bold/NotoEmoji_700Bold',
  ZCOOLKuaiLe: 'zcool-kuaile/400Regular/ZCOOLKuaiLe_400Regular',
};

export const fonts = () =>
  Object.fromEntries(
    Object.entries(FILES).map(([name, file]) => [
      `fonts/${name}.ttf`,
      readFileSync(new URL(`./node_modules/@expo-google-fonts/${file}.ttf`, import.meta.url)),
    ]),
  );
