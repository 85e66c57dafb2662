/*
 * Serves the editorial content of the client: stylings, menus, pages, translations, configuration,
 * consents and avatars. The content comes from imported modules, and only the styling revision and
 * the configuration depend on the run. found turns a missing entry into a 404, and bySlug adds the
 * localizing that menus and pages share.
 */
import {consents} from '../cms/consents.ts';
import {languageOf, localized} from '../cms/localized.ts';
import {remoteConfiguration} from '../cms/configuration.ts';
import {menus} from '../cms/menus.ts';
import {pages} from '../cms/pages.ts';
import {stylings} from '../cms/stylings.ts';
import {translations} from '../cms/translations.ts';
import {here, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {text} from '../http/shape.ts';

/**
 * The version stands in the path of the request, and any other one gets a 404; translations follow
 * the same rule with their own number.
 */
const configurationVersion = '2';
const translationsVersion = '1';

/**
 * Thirteen avatars: default, then avatar-1 to avatar-12.
 */
const avatars = ['default', ...Array.from({length: 12}, (_, index) => `avatar-${index + 1}`)].map(id => ({
  id,
  url: `${here}/pictures/${id}/avatar.jpg`,
  isDefault: id === 'default',
}));

/**
 * Only undefined counts as missing; null, 0 or an empty text is returned as it is.
 */
const found = <T>(value: T | undefined, what: string): T => {
  if (value === undefined) {
    throw notFound(`No ${what}`);
  }
  return value;
};

const bySlug = <T extends {slug: string}>(items: T[], request: OperatorRequest, what: string) => {
  // Called for its check alone. The result is dropped, and languageOf picks the language that is
  // used.
  text(request.query.get('language'), 'language');
  const item = found(
    items.find(({slug}) => slug === request.param('slug')),
    `${what} ${request.param('slug')}`,
  );
  return localized(languageOf(request), item);
};

export const cmsRoutes: Routes = {
  'GET brands/{name}/{version}': request => {
    const [name, version] = [request.param('name'), request.param('version')];
    const styling = found(
      stylings.find(({brand, version: offered}) => brand === name && offered === version),
      `styling ${name} ${version}`,
    );
    // A revision in the settings replaces the styling's own, and an unset one leaves it. The
    // spread makes a copy, so the shared styling stays as it was for other runs.
    return {...styling, revision: request.run.settings.stylingRevision || styling.revision};
  },
  'GET menu/{slug}': request => bySlug(menus, request, 'menu'),
  'GET pages/{slug}': request => bySlug(pages, request, 'page'),
  'GET languages/v1': () => Object.keys(translations).map(code => ({code})),
  'GET languages/v1/default': () => ({language: 'en'}),
  'GET public/translation/{version}': request => {
    if (request.param('version') !== translationsVersion) {
      throw notFound(`No translations of version ${request.param('version')}`);
    }
    return translations;
  },
  'GET clientconfiguration/versions/{version}': request => {
    if (request.param('version') !== configurationVersion) {
      throw notFound(`No configuration of version ${request.param('version')}`);
    }
    // The configuration is sent as JSON text inside the answer, so the client has to parse that
    // field separately.
    return {configuration: JSON.stringify(remoteConfiguration(request.run))};
  },
  'GET consent': request =>
    localized(languageOf(request), Object.fromEntries(consents.map(consent => [consent.name, consent]))),
  'GET avatars': () => avatars,
  'GET avatars/{id}': request =>
    found(
      avatars.find(({id}) => id === request.param('id')),
      `avatar ${request.param('id')}`,
    ),
};
