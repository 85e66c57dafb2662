import {onTestFinished, vi} from 'vitest';
import {awaitImmediate} from '@/foundation/core/async';
import {doNothing, doNothingAsync} from '@/foundation/core/functions';
import {EventEmitter} from '@/foundation/events';
import {Menu} from '@/mw/cms/model/Menu';
import {setMw, type MW} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import {AppMachine} from '../AppMachine';

const emitter = <Members extends object>(members: Members) =>
  Object.assign(new EventEmitter<Record<string, unknown>>(), members);
const step = <Answer = void>(answer?: Answer) => vi.fn(async (..._given: unknown[]) => answer);

export const menuOf = (slug: string): Menu => new Menu({title: slug, slug, screen: ''});

/** Modules that only answer: the test sends their events itself. */
const createMw = () =>
  emitter({
    isInitialized: false,
    initialize: step(),
    uninitialize: step(),
    options: {},
    configuration: {isLoginScreenEnabled: true, defaultCredentials: {username: 'a'}},
    bo: emitter({
      isLoggedIn: false,
      isLoggedIntoAnIncompleteAccount: vi.fn(() => false),
      autologin: step(),
      login: step(),
      loginAnonymously: step(),
      logout: step(),
    }),
    cms: emitter({
      initialize: step(),
      setSupportedStylingVersion: doNothing,
      setSupportedTranslationsVersion: doNothing,
      getUnauthenticatedMainMenu: () => menuOf('outside'),
      getCheckSubscriptionMenu: () => menuOf('check'),
      getMainMenu: step(menuOf('main')),
      getBuiltInMainMenu: async () => menuOf('built-in'),
      getWelcomePage: step(null),
      getStyling: step(null),
    }),
    customer: emitter({
      profiles: [{id: 'p'}],
      currentProfile: {id: 'p'},
      getSavedCredentials: step(),
      clearSavedCredentials: step(),
      clearLastUsedProfile: step(),
      getNewConsents: step<{type: string}[]>([]),
      setProfile: step(),
      registerDevice: step(),
    }),
    players: {main: {wish: undefined as {viewId: number} | undefined}},
    subscriptions: emitter({}),
    userAgreement: emitter({invalidateUidUsageAgreement: step()}),
    eas: emitter({}),
    popupNotifications: emitter({}),
  });

export type FakeMw = ReturnType<typeof createMw>;

/** A machine that has come as far as the automatic login. */
export async function startMachine(prepare: (mw: FakeMw) => unknown = doNothing) {
  const mw = createMw();
  mw.uninitialize.mockImplementation(async () => {
    mw.isInitialized = false;
    for (const module of [mw, mw.bo, mw.cms, mw.customer, mw.subscriptions, mw.userAgreement]) module.clear();
  });
  prepare(mw);
  setMw(mw as unknown as MW);
  const app = new AppMachine({
    unmountApp: doNothingAsync,
    onEASAlertReceived: doNothing,
    onEASAlertUpdated: doNothing,
    onNotificationMessageUpdated: doNothing,
  });
  // Its next try would take the modules of a later test.
  onTestFinished(() => app.stop());
  const settle = async () => {
    await awaitImmediate();
    return app.store.values;
  };
  const becomeInitialized = () => {
    mw.isInitialized = true;
    mw.notify(MWEvent.initialized);
    return settle();
  };
  app.start();
  await settle();
  return {app, mw, settle, becomeInitialized};
}
