import {here} from '../http/answers.ts';

const images = [{role: 'loadingScreen.default', url: `${here}/pictures/loading-screen/background.jpg`}];

/** Palettes by brand name; the first is what every customer sees. */
export const stylings = [
  {
    brand: 'zelvo5',
    version: '5',
    revision: 7,
    colorSchema: {
      'gradient1.start': '#0B1A3A',
      'gradient1.stop': '#050A1A',
      'gradient2.start': '#0B1A3A',
      'gradient2.stop': '#050A1A',
      'button.primary.background.unfocused': '#5B76A3',
      'button.primary.background.special': '#3DDCF5',
      'button.secondary.background.unfocused': '#3A5178',
      'tile.placeholder.background': '#1C2C4F',
      'popup.background.top': '#14264F',
      'popup.background.bottom': '#0B1A3A',
      'toggleSwitch.active': '#14B8D4',
      'toggleSwitch.notActive': '#56657F',
      'menu.base': '#1E9BFF',
      'menu.background': '#06153A',
      'menu.text': '#FFFFFF',
      progress: '#CB2828',
      adProgress: '#FCB52A',
    },
    images,
  },
  {
    brand: 'harbour',
    version: '5',
    revision: 3,
    colorSchema: {
      'gradient1.start': '#0F3D3E',
      'gradient1.stop': '#07201F',
      'gradient2.start': '#0F3D3E',
      'gradient2.stop': '#07201F',
      background1: '#071C1C',
      background4: '#0F3D3E',
      base1: '#F2B134',
      'menu.base': '#C98A12',
      'menu.background': '#07201F',
      progress: '#F2B134',
      'popup.background.bottom': '#0F3D3E',
      'epg.focused': '#0F3D3E',
    },
    images,
  },
];
