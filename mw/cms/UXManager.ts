import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {pathSegment} from '@/foundation/core/urls';
import {ConsentType, isConsentType} from '@/foundation/domain';
import {HttpMethods, type CRV8Requester, type QueryValue} from '@/foundation/http';
import type {Consent, StylingRecord, TranslationTable} from '@/mw/bo-proxy/bo/BOAdapter';
import {isJsonObject, toArray, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import type {ConfigurationLayer} from '@/mw/configuration/ConfigurationTree';
import {fetchRemoteConfiguration} from '@/mw/configuration/fetchRemoteConfiguration';
import {Avatar} from '@/mw/customer/Avatar';
import {mw} from '@/mw/mw';
import {expandDottedKeys} from './expandDottedKeys';
import {CategoryMapper} from './model/CategoryMapper';
import type {CMSLink} from './model/CMSLink';
import {CMSMapper} from './model/CMSMapper';
import type {Menu} from './model/Menu';
import type {Page} from './model/Page';
import {nodeAlias} from './nodeAlias';
import {pageFromJson} from './pageMapper';
import {many} from './parsers';

const TAG = 'UXManager';
const service = 'cms';

type Requester = Pick<CRV8Requester, 'sendRequest'>;

function imagesByRole(images: unknown): Record<string, string> | null {
  if (!Array.isArray(images)) return null;
  return Object.fromEntries(images.map(toObject).map(({role, url}) => [toText(role), toText(url)]));
}

function consentFromJson(json: JsonObject): Consent {
  const type = toText(json['type']).toUpperCase();
  if (!isConsentType(type)) {
    Log.warn(TAG, `Unknown type of consent "${type}" - it will be treated as mandatory`);
  }
  return {
    ...json,
    name: toText(json['name']),
    version: toText(json['version']),
    title: toText(json['title']),
    shortDescription: toText(json['shortDescription']),
    type: isConsentType(type) ? type : ConsentType.Mandatory,
    consent: toText(json['consent']),
    isDefaultChecked: Boolean(json['isDefaultChecked']),
  };
}

function avatarFromJson(json: unknown): Avatar | undefined {
  const {id, url, isDefault} = toObject(json);
  return id && url ? new Avatar(toText(id), toText(url), Boolean(isDefault)) : undefined;
}

/** Client of the CMS that serves menus, pages, looks, texts, consents and avatars. It keeps nothing. */
export class UXManager {
  static readonly defaultAlias = nodeAlias;

  constructor(readonly requester: Requester) {}

  async getStyling(name: string, version: string): Promise<StylingRecord> {
    Log.debug(TAG, `getStyling name: ${name}, version: ${version}`);
    const answer = await this.get(`brands/${pathSegment(name)}/${pathSegment(version)}`, {
      notFound: ErrorType.CMSStylingNotFound,
    });
    const {colorSchema, images, ...members} = toObject(answer);
    if (!isJsonObject(colorSchema)) throw new Error(ErrorType.BOBadResponse);
    return {
      ...(members as Pick<StylingRecord, 'revision'>),
      brand: toText(members['brand']),
      version: toText(members['version']),
      colorSchema,
      images: imagesByRole(images),
      styling: expandDottedKeys(colorSchema),
    };
  }

  async getConsentList(): Promise<Consent[]> {
    Log.debug(TAG, 'getConsentList');
    const answer = await this.get('consent').catch((error: unknown) => {
      // Not every operator asks for consents.
      if (error instanceof Error && error.type === ErrorType.HttpNotFound) return {};
      throw error;
    });
    const consents = Object.values(toObject(answer)).filter(isJsonObject).map(consentFromJson);
    // Nobody could answer one without a name.
    return consents.filter(({name}) => name);
  }

  async getDefaultMainMenu(): Promise<Menu> {
    Log.debug(TAG, 'getDefaultMainMenu');
    return CMSMapper.getMainMenu();
  }

  async getMenu(slug: string, depth: number): Promise<Menu> {
    Log.debug(TAG, `getMenu id: ${slug}, depth: ${depth}`);
    const answer = await this.get(`menu/${pathSegment(slug)}`, {
      queryParams: {language: mw.configuration.uiLanguage, depth},
    });
    const menu = CategoryMapper.menuFromJson(answer, UXManager.defaultAlias);
    const profile = mw.customer.currentProfile;
    if (!profile || (profile.isPCEnabled && !profile.showAdultContent)) {
      menu.items = menu.items.filter(({isAdult}) => !isAdult);
    }
    return menu;
  }

  /** Never fails: the built-in menu stands in. */
  async getMainMenu(): Promise<Menu> {
    Log.debug(TAG, 'getMainMenu');
    const {mainMenuSlug} = mw.configuration;
    if (!mainMenuSlug) return this.getDefaultMainMenu();
    try {
      return await this.getMenu(mainMenuSlug, 1);
    } catch (error) {
      Log.error(TAG, 'Call to UXM instances failed, fallback to defaultMainMenu.', error);
      // Each customer has a main menu. Where he is refused it, that is some gateway's doing, and will pass.
      const isStandIn = isPassingError(error) || toError(error).type === ErrorType.HttpForbidden;
      return Object.assign(await this.getDefaultMainMenu(), {isStandIn});
    }
  }

  async getPage({slug}: CMSLink): Promise<Page> {
    Log.debug(TAG, 'getPage');
    const answer = await this.get(`pages/${pathSegment(slug)}`, {
      queryParams: {language: mw.configuration.uiLanguage},
    });
    const page = pageFromJson(answer);
    if (!page) throw new Error(ErrorType.ParsingError, `Could not parse page ${slug}`);
    return page;
  }

  async getAvailableUILanguages(): Promise<string[]> {
    Log.debug(TAG, 'getAvailableUILanguages');
    const answer = await this.get('languages/v1', {notFound: ErrorType.UILanguagesNotFound});
    return toArray(answer).map(language => toText(toObject(language)['code']));
  }

  async getDefaultUILanguage(): Promise<string> {
    Log.debug(TAG, 'getDefaultUILanguage');
    const answer = await this.get('languages/v1/default', {notFound: ErrorType.DefaultUILanguageNotFound});
    return toText(toObject(answer)['language']);
  }

  /** By language code. */
  async getTranslations(version: string): Promise<Record<string, TranslationTable>> {
    Log.debug(TAG, 'getTranslations');
    const answer = await this.get(`public/translation/${pathSegment(version)}`, {
      notFound: ErrorType.TranslationsNotFound,
    });
    return Object.fromEntries(
      Object.entries(toObject(answer)).map(([code, texts]) => [code, expandDottedKeys(toObject(texts))]),
    );
  }

  getConfig(schemaVersion: string): Promise<ConfigurationLayer> {
    return fetchRemoteConfiguration(this.requester, schemaVersion);
  }

  async getAvatars(): Promise<Avatar[]> {
    Log.debug(TAG, 'getAvatars');
    return many(avatarFromJson)(toArray(await this.get('avatars')));
  }

  async getAvatarById(id: string): Promise<Avatar> {
    Log.debug(TAG, 'getAvatarById');
    const answer = await this.get(`avatars/${pathSegment(id)}`, {notFound: ErrorType.AvatarNotFound});
    const avatar = avatarFromJson(answer);
    if (avatar) return avatar;
    throw new Error(ErrorType.ParsingError, `Could not parse avatar with id ${id}`, undefined, answer);
  }

  getDefaultAvatar(): Promise<Avatar> {
    return this.getAvatarById('default');
  }

  private async get(
    query: string,
    {queryParams, notFound}: {queryParams?: Record<string, QueryValue>; notFound?: ErrorType} = {},
  ): Promise<unknown> {
    try {
      return await this.requester.sendRequest({
        method: HttpMethods.GET,
        api: service,
        query,
        ...(queryParams && {queryParams}),
      });
    } catch (failure) {
      if (notFound !== undefined && failure instanceof Error && failure.type === ErrorType.HttpNotFound) {
        throw new Error(notFound, failure.message);
      }
      throw failure;
    }
  }
}
