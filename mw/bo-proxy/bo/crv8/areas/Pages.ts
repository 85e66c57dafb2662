import {Error, ErrorType} from '@/foundation/core/errors';
import type {Picture, PictureMode} from '@/foundation/domain';
import type {PictureFilter} from '@/foundation/images';
import type {StylingRecord, TranslationTable} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CAPMessage} from '@/mw/bo-proxy/bo/CAPMessage';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import {Menu} from '@/mw/cms/model/Menu';
import type {Page} from '@/mw/cms/model/Page';
import type {Avatar} from '@/mw/customer/Avatar';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {Connection} from '../Connection';

/** Menus, pages and pictures, as the CMS and the image service give them. */
export class Pages {
  constructor(private readonly connection: Connection) {}

  /** That item would lead to the catalogue's root, which this back office does not have. */
  static filterdefaultMainMenuFromVodRoot(menu: Menu): Menu {
    const items = menu.items.filter(({link}) => link?.slug !== 'vod-root');
    return Object.assign(new Menu(menu), {items});
  }

  getPictureUrl(
    {url}: Picture,
    width: number,
    height: number,
    mode: PictureMode,
    filters?: PictureFilter[],
  ): string {
    return url && this.connection.dynamicImageService.getPictureUrl(url, width, height, mode, filters);
  }

  /** Without a size the image service does not resize. */
  mapMenuImages(menu: Menu): Menu {
    for (const picture of menu.pictures) {
      picture.url = this.connection.dynamicImageService.getPictureUrl(picture.url, 0, 0);
    }
    return menu;
  }

  async getMenu(slug: string, depth: number): Promise<Menu> {
    return this.mapMenuImages(await this.connection.uxManager.getMenu(slug, depth));
  }

  async getMainMenu(): Promise<Menu> {
    return this.mapMenuImages(
      Pages.filterdefaultMainMenuFromVodRoot(await this.connection.uxManager.getMainMenu()),
    );
  }

  async getUnauthenticatedMainMenu(): Promise<Menu> {
    return this.mapMenuImages(
      Pages.filterdefaultMainMenuFromVodRoot(await this.connection.uxManager.getDefaultMainMenu()),
    );
  }

  getPage(link: CMSLink): Promise<Page> {
    return this.connection.uxManager.getPage(link);
  }

  getStyling(name: string, version: string): Promise<StylingRecord> {
    return this.connection.uxManager.getStyling(name, version);
  }

  getTranslations(version: string): Promise<Record<string, TranslationTable>> {
    return this.connection.uxManager.getTranslations(version);
  }

  getAvatars(): Promise<Avatar[]> {
    return this.connection.uxManager.getAvatars();
  }

  getAvatarById(id: string): Promise<Avatar> {
    return this.connection.uxManager.getAvatarById(id);
  }

  getDefaultAvatar(): Promise<Avatar> {
    return this.connection.uxManager.getDefaultAvatar();
  }

  async getAvailableUILanguages(): Promise<string[]> {
    return [];
  }

  async getDefaultUILanguage(): Promise<string> {
    throw new Error(ErrorType.NotSupported);
  }

  async getCAPMessage(_request: {id: string; languages: string[]}): Promise<CAPMessage> {
    throw new Error(ErrorType.NotSupported);
  }

  async getSoftlinkTitle(_id: string, _idType: string): Promise<TitleObject> {
    throw new Error(ErrorType.NotSupported);
  }

  async getSoftlinkCategory(_id: string, _idType: string): Promise<{id: string; name: string}> {
    throw new Error(ErrorType.NotSupported);
  }
}
