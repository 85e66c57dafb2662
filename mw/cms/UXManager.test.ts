import {afterAll, beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ConsentType} from '@/foundation/domain';
import {CRV8Requester} from '@/foundation/http';
import {startOperator, type Operator} from '@/operator/startOperator';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {LinkType} from './model/CMSLink';
import {UXManager} from './UXManager';

const install = (configuration: {mainMenuSlug?: string} = {}, currentProfile?: object) =>
  installMw({
    configuration: {
      uiLanguage: 'en',
      httpRequestTimeout: 5000,
      isOverwriteUserAgentEnabled: false,
      mainMenuSlug: null,
      ...configuration,
    },
    customer: {currentProfile, isAnonymous: false},
    bo: {isLoggedIn: false},
  });

describe('with the operator', () => {
  let operator: Operator;
  let client: UXManager;

  beforeAll(async () => {
    setBoProxy(fake<BOProxy>({sso: {getCountryCode: () => null}}));
    operator = await startOperator({port: 0});
    client = new UXManager(
      new CRV8Requester({url: `${operator.runUrl('cms')}/bo`, tenant: 'kavrin', maxRetries: () => 0}),
    );
  });
  afterAll(() => operator.close());
  beforeEach(() => void install({mainMenuSlug: 'main-menu'}));

  it('reads menus and pages', async () => {
    const menu = await client.getMainMenu();
    expect(menu.items[0]).toMatchObject({
      title: 'Home',
      screen: 'home',
      link: {type: LinkType.PAGE, slug: 'zelvo-home-page'},
    });
    expect(menu.items.length).toBeGreaterThan(6);
    const page = await client.getPage({type: LinkType.PAGE, slug: 'zelvo-home-page'});
    const components = page.componentGroup[0]?.components ?? [];
    expect(page.title).toBe('Home');
    expect(components.length).toBeGreaterThan(10);
    expect(components.find(({type}) => type === 'swimlane-live-events')?.settings?.sorting?.type).toBe(
      'live-startTime',
    );
  });

  it('reads looks, languages, texts, consents and avatars', async () => {
    expect(await client.getStyling('zelvo5', '5')).toMatchObject({
      brand: 'zelvo5',
      revision: expect.any(Number),
      images: {'loadingScreen.default': expect.stringMatching(/^http.*jpg$/)},
      styling: {menu: {base: expect.stringMatching(/^#/)}, progress: expect.stringMatching(/^#/)},
    });
    expect(await client.getAvailableUILanguages()).toContain('de');
    expect(await client.getDefaultUILanguage()).toBe('en');
    expect(await client.getTranslations('1')).toMatchObject({de: {registration: {fields: {city: 'Ort'}}}});
    expect((await client.getConsentList()).map(({type}) => type)).toContain(ConsentType.Mandatory);
    expect((await client.getAvatars()).length).toBeGreaterThan(5);
    expect(await client.getDefaultAvatar()).toMatchObject({id: 'default', isDefault: true});
    expect(await client.getConfig('2')).toHaveProperty('Environment');
  });

  it('names what the operator does not have', async () => {
    const failures: [() => Promise<unknown>, ErrorType][] = [
      [() => client.getStyling('unknown', '5'), ErrorType.CMSStylingNotFound],
      [() => client.getAvatarById('unknown'), ErrorType.AvatarNotFound],
      [() => client.getConfig('99'), ErrorType.RemoteZvfdNotFound],
      [() => client.getMenu('unknown', 1), ErrorType.HttpNotFound],
    ];
    for (const [request, type] of failures) await expect(request()).rejects.toMatchObject({type});
  });
});

describe('answers', () => {
  const sendRequest = vi.fn();
  const client = new UXManager({sendRequest});
  const answer = (json: unknown) => sendRequest.mockReset().mockResolvedValue(json);
  beforeEach(() => void install());

  it('asks for nothing without a main menu, and falls back to the built-in one', async () => {
    sendRequest.mockReset();
    expect((await client.getMainMenu()).slug).toBe('zelvo-main-menu');
    expect(sendRequest).not.toHaveBeenCalled();
    install({mainMenuSlug: 'mine'});
    for (const [type, isStandIn] of [
      [ErrorType.BOServerError, true],
      [ErrorType.HttpForbidden, true],
      [ErrorType.HttpNotFound, false],
    ] as const) {
      sendRequest.mockRejectedValue(new Error(type));
      expect(await client.getMainMenu()).toMatchObject({slug: 'zelvo-main-menu', isStandIn});
    }
  });

  it.each([
    ['without a profile', undefined, ['plain']],
    ['with parental control', {isPCEnabled: true, showAdultContent: false}, ['plain']],
    ['with adult content shown', {isPCEnabled: true, showAdultContent: true}, ['plain', 'adult']],
    ['without parental control', {isPCEnabled: false, showAdultContent: false}, ['plain', 'adult']],
  ])('hides adult items of the first level %s', async (_case, profile, expected) => {
    install({}, profile);
    const adult = {slug: 'adult', items: [], images: [], tags: ['isAdult:true']};
    answer({slug: 'menu', images: [], items: [{slug: 'plain', images: [], items: [adult]}, adult]});
    const {items} = await client.getMenu('menu', 2);
    expect(items.map(({slug}) => slug)).toEqual(expected);
    expect(items[0]?.items).toHaveLength(1);
  });

  it('keeps what it is given within one segment of the path', async () => {
    answer({slug: 'x'});
    await client.getPage({type: LinkType.PAGE, slug: '../brands/a?b=1'});
    expect(sendRequest.mock.lastCall?.[0].query).toBe('pages/..%2Fbrands%2Fa%3Fb%3D1');
    sendRequest.mockClear();
    await expect(client.getAvatarById('..')).rejects.toMatchObject({type: ErrorType.InvalidParameter});
    expect(sendRequest).not.toHaveBeenCalled();
  });

  it('makes consents complete', async () => {
    answer({
      a: {name: 'a', version: 3, type: 'optional'},
      b: {name: 'b', title: null, type: 'new', consent: 'Text'},
      nameless: {title: 'Terms'},
    });
    const unsaid = {version: '', title: '', shortDescription: '', consent: '', isDefaultChecked: false};
    expect(await client.getConsentList()).toEqual([
      {...unsaid, name: 'a', version: '3', type: ConsentType.Optional},
      {...unsaid, name: 'b', type: ConsentType.Mandatory, consent: 'Text'},
    ]);
    sendRequest.mockRejectedValueOnce(new Error(ErrorType.HttpNotFound));
    expect(await client.getConsentList()).toEqual([]);
  });

  it('refuses what it cannot read', async () => {
    answer({title: 'no slug'});
    await expect(client.getPage({type: LinkType.PAGE, slug: 'asked'})).rejects.toMatchObject({
      type: ErrorType.ParsingError,
      message: 'Could not parse page asked',
    });
    await expect(client.getAvatarById('7')).rejects.toMatchObject({
      type: ErrorType.ParsingError,
      extra: {title: 'no slug'},
    });
    await expect(client.getStyling('a', '5')).rejects.toMatchObject({type: ErrorType.BOBadResponse});
  });

  it('expands dotted keys without touching what all objects share', async () => {
    answer({images: 'none', colorSchema: JSON.parse('{"a.b.c":"#1","a.b.d":"#2","__proto__.bad":"#3"}')});
    const {images, styling} = await client.getStyling('a', '5');
    expect([images, styling]).toEqual([null, {a: {b: {c: '#1', d: '#2'}}}]);
    expect({}).not.toHaveProperty('bad');
  });
});
