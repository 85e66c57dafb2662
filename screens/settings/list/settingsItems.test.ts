import {expect, it} from 'vitest';
import {AppRoutes} from '@/foundation/ui/routes';
import type {Profile} from '@/mw/customer/Profile';
import {PCType} from '@/mw/parentalControl/PCType';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {getSettingsItems} from './settingsItems';
import type {SettingsListProps} from './SettingsListProps';

const everything = {
  isPersonalDataEnabled: true,
  vodPurchasesEnabled: true,
  subscriptionsEnabled: true,
  isBlockedRegisteredDevicesScreen: false,
  syntheticIFAEnabled: false,
  enabledBOSelection: true,
  helpURL: 'https://help.example',
  isEnabledSharingLogs: true,
  isLauncher: false,
  pcPolicy: {type: PCType.AgeBased},
  supportedPCRatings: [],
  uiLanguages: ['en', 'de'],
  audioLanguages: [],
  subtitlesLanguages: [],
  availableTimeFormats: [],
  availableDateFormats: [],
};

function list({configuration = {}, isAnonymous = false, activeRoute = AppRoutes.SettingsName}) {
  installMw({configuration: {...everything, ...configuration}, customer: {isAnonymous}});
  const props = new Proxy(fake<SettingsListProps>({}), {
    get: (_, name) => (name === 'activeRoute' ? activeRoute : () => {}),
  });
  const facts = {profile: fake<Profile>({isMain: true}), showLegal: true, showUserConsents: !isAnonymous};
  const {profileItems, accountItems, systemItems} = getSettingsItems(props, facts, key => key);
  return [...profileItems, ...accountItems, ...systemItems];
}
const listIds = (options: Parameters<typeof list>[0]) => list(options).map(({id}) => id);

it('offers a guest nothing of an account', () =>
  expect(listIds({isAnonymous: true})).toEqual([
    'Language',
    'shareLogs',
    'Version',
    'Backoffice',
    'Help',
    'Feedback',
    'ConsentsMandatory',
  ]));

it.each([
  ['PersonalData', {isPersonalDataEnabled: false}],
  ['Orders', {vodPurchasesEnabled: false}],
  ['Subscriptions', {subscriptionsEnabled: false}],
  ['Devices', {isBlockedRegisteredDevicesScreen: true}],
  ['Help', {helpURL: ''}],
  ['Language', {uiLanguages: ['en']}],
  ['Parental Control', {pcPolicy: {type: PCType.RatingsBased}}],
])('leaves out %s with %o', (id, configuration) => {
  expect(listIds({}).filter(shown => !listIds({configuration}).includes(shown))).toEqual([id]);
});

it.each([
  [AppRoutes.OrderDetails, ['Orders']],
  [AppRoutes.PaymentMethods, ['Subscriptions']],
])('beside %s it marks %s', (activeRoute, ids) => {
  expect(
    list({activeRoute})
      .filter(({selected}) => selected)
      .map(({id}) => id),
  ).toEqual(ids);
});
