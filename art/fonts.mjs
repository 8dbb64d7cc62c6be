import {readFileSync} from 'node:fs';

const FILES = {
  600: '600SemiBold/Baloo2_600SemiBold',
  700: '700Bold/Baloo2_700Bold',
  800: '800ExtraBold/Baloo2_800ExtraBold',
};

export const fonts = () =>
  Object.fromEntries(
    Object.entries(FILES).map(([weight, file]) => [
      `fonts/Baloo2-${weight}.ttf`,
      readFileSync(new URL(`./node_modules/@expo-google-fonts/baloo-2/${file}.ttf`, import.meta.url)),
    ]),
  );
