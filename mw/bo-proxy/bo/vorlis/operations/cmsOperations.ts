/*
 * Supplies menus, pages, softlinks, messages and translations from two sources, the UX manager and
 * the back office's categories. Menus and pages go to the manager when it exists and a main menu
 * slug is configured; main menus need just the manager, and styling, languages and translations
 * have no other source. A category page turns the menu items that have a filter into swimlanes,
 * and the home page reaches that step through a softlink of the root category, with fixed rows to
 * fall back on.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {TitleType} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toObject, toText} from '@/foundation/utils/json';
import {i18n} from '@/i18n';
import type {CMSOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import {SpecialFilter} from '@/mw/cms/model/CMSFilter';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import {CMSMapper} from '@/mw/cms/model/CMSMapper';
import {
  Component,
  ComponentDataSourceType,
  ComponentGroup,
  ComponentType,
  type FilterBasedDataSource,
} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {Page} from '@/mw/cms/model/Page';
import {UXManager} from '@/mw/cms/UXManager';
import {mw} from '@/mw/mw';
import type {Connection} from '../Connection';
import {firstOf, listOf} from '../language/answerHelpers';
import {Resources} from '../language/vocabulary';
import {CAPMessageMapper} from '../mappers/CAPMessageMapper';
import {CategoryMapper, findSoftLink, withItems} from '../mappers/CategoryMapper';
import {TitleMapper} from '../mappers/TitleMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import type {OptionalUXManager} from './OptionalUXManager';

const vodRootSlug = 'vod-root';
const homePageSlug = 'zelvo-home-page';

/**
 * Titles stay translation keys here and are translated when the fallback page is built, so they
 * follow the language of that moment.
 */
const fallbackRows = [
  ['recommendations.vod', SpecialFilter.VODRecommendations],
  ['recommendations.epg', SpecialFilter.EPGRecommendations],
  ['recommendations.watchList', SpecialFilter.WatchList],
  ['recommendations.continueWatching', SpecialFilter.ContinueWatching],
] as const;

const swimlane = (title: string, dataSource: FilterBasedDataSource) =>
  new Component({title, type: ComponentType.Swimlane, dataSource});

const pageOf = (rows: Component[]) => new Page('', '', '', '', [new ComponentGroup('Swim-lanes', rows)]);

function getHomePageFallback(reason: string): Page {
  Log.warn(TAG, `getHomePage(): Failed to ${reason}. Using fallback...`);
  return pageOf(
    fallbackRows.map(([key, value]) =>
      swimlane(i18n.t(key), {
        type: ComponentDataSourceType.SpecialFilter,
        filters: [{value, isPersonal: false, isSpecial: true, cacheTimeInMinutes: 0}],
      }),
    ),
  );
}

/** With a main menu of the UX manager, the back office's own tree of categories is not offered. */
const filterMainMenuBasedOnZVFDConfiguration = (menu: Menu): Menu =>
  mw.configuration.mainMenuSlug
    ? withItems(
        menu,
        menu.items.filter(({link}) => link?.slug !== vodRootSlug),
      )
    : menu;

/** Menus and pages come from the UX manager where it has a main menu, else from the categories. */
export function cmsOperations(
  connection: Connection,
  uxManager: OptionalUXManager,
): Omit<CMSOperations, 'getPictureUrl' | 'getSwimlaneDynamicTitle'> {
  // A function, because the configured slug is looked up at each call, while the manager itself is
  // fixed once built.
  const menuManager = () => (mw.configuration.mainMenuSlug ? uxManager.instance : undefined);

  // Unlike menuManager this does not look at the slug: a manager without a configured slug still
  // gives its main menu, unfiltered. Without a manager the menu comes from CMSMapper.
  const mainMenu = (read: (manager: UXManager) => Promise<Menu>) => async () =>
    uxManager.instance
      ? filterMainMenuBasedOnZVFDConfiguration(await read(uxManager.instance))
      : CMSMapper.getMainMenu();

  /** Only the back office knows which categories are for adults. */
  async function withoutAdultCategories(menu: Menu): Promise<Menu> {
    // The alias type goes along with the value, so the query can tell what kind of id it is. Items
    // without a filter have no category to ask about and are left out.
    const ids = compactMap(
      menu.items,
      ({filter}) => filter && {id: filter.value, attributes: {aliasType: filter.aliasType}},
    );
    // A menu with no such items needs no request.
    if (!ids.length) return menu;
    const answer = await connection.query(() => VorlisQueries.getCategoriesWithIsAdult(ids));
    return CategoryMapper.filterAdultCategories(listOf(answer, 'Categories', 'Category'), menu);
  }

  async function getCategoryPage({slug, idType}: CMSLink): Promise<Page> {
    if (!slug || !idType) throw new Error(ErrorType.InvalidParameter, 'Softlink id or idType not specified!');
    const {Category} = await connection.query(() => VorlisQueries.getSoftlinkCategory(slug, idType));
    const {items} = CategoryMapper.menuFromJson(Category, true);
    // Items without a filter yield no row, so the page may have fewer rows than the category has
    // items.
    return pageOf(
      compactMap(
        items,
        ({title, filter}) =>
          filter && swimlane(title, {type: ComponentDataSourceType.Node, filters: [filter]}),
      ),
    );
  }

  // The fallback covers an answer that lacks something: no Categories, no first Category or no
  // softlink. A failed request is not caught and rejects, and so does a softlink that
  // getCategoryPage refuses.
  async function getHomePage(): Promise<Page> {
    const answer = await connection.query(VorlisQueries.getRootCategories);
    if (!answer['Categories']) return getHomePageFallback('parse root categories');
    const root = firstOf(answer, 'Categories', 'Category');
    if (!root) return getHomePageFallback('find first root category');
    const link = findSoftLink(root, 'SwimLanesForHome');
    return link ? getCategoryPage(link) : getHomePageFallback('find SwimLanesForHome softlink');
  }

  return {
    async getMenu(slug, depth) {
      const manager = menuManager();
      if (manager) {
        const menu = await manager.getMenu(slug, depth);
        // Set in place on the menu the manager returned; a menu without a filter is left as it is.
        if (menu.filter) menu.filter.aliasType = UXManager.defaultAlias;
        return VorlisQueries.hidesAdultContent() ? withoutAdultCategories(menu) : menu;
      }
      // This slug is not sent as a category id; it stands for the first root category.
      if (slug === vodRootSlug) {
        return CategoryMapper.menuFromJson(
          firstOf(await connection.query(VorlisQueries.getRootCategories), 'Categories', 'Category'),
        );
      }
      const {Category} = await connection.query(() => VorlisQueries.getCategory(slug));
      return CategoryMapper.menuFromJson(Category);
    },

    getMainMenu: mainMenu(manager => manager.getMainMenu()),
    getUnauthenticatedMainMenu: mainMenu(manager => manager.getDefaultMainMenu()),

    // The back office is asked when there is no manager to ask; if the manager's promise rejects,
    // that rejection goes to the caller and no category page replaces it.
    getPage: link =>
      menuManager()?.getPage(link) ?? (link.slug === homePageSlug ? getHomePage() : getCategoryPage(link)),

    async getSoftlinkTitle(id, idType) {
      const {Title} = await connection.query(() => VorlisQueries.getTitleById(id, idType));
      return TitleMapper.fromJSON(Title, TitleType.VOD);
    },

    async getSoftlinkCategory(alias, idType) {
      const {Category} = await connection.query(() =>
        VorlisQueries.getSoftlinkContent(alias, idType, Resources.Category),
      );
      const {id, Name} = toObject(Category);
      return {id: toText(id), name: toText(Name)};
    },

    async getCAPMessage(request) {
      const {Message} = await connection.query(() => VorlisQueries.getCAPMessage(request));
      return CAPMessageMapper.fromJSON(Message);
    },

    // Without a manager this and the three operations below reject with NotConfigured.
    getStyling: (name, version) => uxManager.ask(manager => manager.getStyling(name, version)),
    getAvailableUILanguages: () => uxManager.ask(manager => manager.getAvailableUILanguages()),
    getDefaultUILanguage: () => uxManager.ask(manager => manager.getDefaultUILanguage()),
    getTranslations: version => uxManager.ask(manager => manager.getTranslations(version)),
  };
}
