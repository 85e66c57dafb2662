import {here} from '../http/answers.ts';

const images = [{role: 'loadingScreen.default', url: `${here}/pictures/loading-screen/background.jpg`}];

/** Palettes by brand name; the first is what every customer sees. */
export const stylings = [
  {
    brand: 'zelvo5',
    version: '5',
    revision: 7,
    colorSchema: {
      'menu.base': '#002E56',
      'menu.background': '#597B9E',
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
      'menu.base': '#0F3D3E',
      'menu.background': '#3E7C7B',
      progress: '#F2B134',
      'popup.background.bottom': '#0F3D3E',
      'epg.focused': '#0F3D3E',
    },
    images,
  },
];
