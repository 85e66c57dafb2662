import {here} from '../http/answers.ts';

const images = [{role: 'loadingScreen.default', url: `${here}/pictures/loading-screen/background.jpg`}];

/** The accent on dark grounds, as letters and thin lines. */
const paleBlue = '#8FBDFF';
const red = '#D42F3C';
const green = '#0B7C51';
/** What went well, as letters on dark grounds. */
const paleGreen = '#5FD39A';

/** What is live, what went well and what did not look the same for every brand. */
const signals = {
  red,
  base2: paleGreen,
  'paymentLabels.success': green,
  'paymentLabels.failed': red,
  'paymentLabels.paymentFailed': red,
  'paymentLabels.pending': '#A65A00',
  'subscriptions.discount.background': green,
  'tags.liveBroadcastNow': red,
  'tags.now': red,
};

/** Everything that shows the accent behind white letters. */
const accented = (color: string, dark: string) => ({
  'menu.base': color,
  progress: color,
  'toggleSwitch.active': color,
  'button.tertiary.background.focused': color,
  'button.tertiary.text.focused': '#FFFFFF',
  'button.quaternary.background.focused.start': color,
  'button.quaternary.background.focused.stop': dark,
  'paymentLabels.unpaid': color,
  'paymentLabels.gracePeriod': color,
  'subscriptions.oneTimeSub.background': color,
  'subscriptions.planOptionLabel': color,
  'tags.new': color,
});

/** Palettes by brand name; the first is what every customer sees. */
export const stylings = [
  {
    brand: 'zelvo5',
    version: '5',
    revision: 10,
    colorSchema: {
      ...signals,
      ...accented('#2170E4', '#1A5FC8'),
      base1: paleBlue,
      'gradient1.start': '#0B1A3A',
      'gradient1.stop': '#050A1A',
      'gradient2.start': '#0B1A3A',
      'gradient2.stop': '#050A1A',
      'gradient3.start': '#FFFFFF',
      'gradient3.stop': paleBlue,
      background1: '#0F2147',
      background2: '#182B52',
      background3: '#22355C',
      background4: '#14305F',
      background5: '#050A1A',
      background6: '#14264F',
      base3: paleBlue,
      'button.primary.background.unfocused': '#5B76A3',
      'button.primary.background.selected': paleBlue,
      'button.primary.background.special': paleBlue,
      'button.secondary.background.unfocused': '#D6E4FF',
      'button.quaternary.background.unfocused': '#7FA3E0',
      'input.background.unfocused': '#8FADE0',
      'channelIcon.background': '#0F2147',
      'tile.placeholder.background': '#1C2C4F',
      'sportEventTile.background': '#16294F',
      'sportEventTile.teamName': '#FFFFFF',
      'popup.background.top': '#14264F',
      'popup.background.bottom': '#0B1A3A',
      'notificationsPanel.background': '#0F2147',
      'toggleSwitch.notActive': '#56657F',
      'menu.background': '#06153A',
      'menu.text': '#FFFFFF',
      'epg.focused': '#1C4D96',
      'epg.timebar.past': '#14305F',
      adProgress: '#FCB52A',
      playerOverlayShade: 'rgba(0, 0, 0, 0.6)',
      'subscriptions.planTileBorder': '#2F4F8F',
    },
    images,
  },
  {
    brand: 'harbour',
    version: '5',
    revision: 5,
    colorSchema: {
      ...signals,
      ...accented('#0C7A78', '#096260'),
      base1: '#F2B134',
      'gradient1.start': '#0F3D3E',
      'gradient1.stop': '#07201F',
      'gradient2.start': '#0F3D3E',
      'gradient2.stop': '#07201F',
      background1: '#071C1C',
      background4: '#0F3D3E',
      background3: '#1B5152',
      background6: '#0F3D3E',
      base3: '#F2B134',
      'button.primary.background.selected': '#F2B134',
      'button.primary.background.special': '#F2B134',
      'menu.background': '#07201F',
      'popup.background.bottom': '#0F3D3E',
      'input.background.unfocused': '#3F7A78',
      'epg.focused': '#0F3D3E',
    },
    images,
  },
];
