import type {Picture, PictureMode} from '@/foundation/domain';
import type {PictureFilter} from '@/foundation/images/PictureFilter';
import type {CAPMessage} from '@/mw/bo-proxy/bo/CAPMessage';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import type {Menu} from '@/mw/cms/model/Menu';
import type {Page} from '@/mw/cms/model/Page';

/** Nested texts of one language; a leaf is a text. */
export interface TranslationTable {
  [key: string]: string | TranslationTable;
}

/** A brand's look: the document as the server sent it, pictures by role and colours as a palette tree. */
export interface StylingRecord {
  brand: string;
  /** Version of the palette. */
  version: string;
  /** Number of the styling's current edition. */
  revision: number;
  images: Record<string, string> | null;
  styling: TranslationTable;
  [member: string]: unknown;
}

export interface CMSOperations {
  getPage(link: CMSLink): Promise<Page>;
  getMenu(slug: string, depth: number): Promise<Menu>;
  getMainMenu(): Promise<Menu>;
  getUnauthenticatedMainMenu(): Promise<Menu>;
  /** Empty when the picture has no address. */
  getPictureUrl(
    picture: Picture,
    width: number,
    height: number,
    mode: PictureMode,
    filters?: PictureFilter[],
  ): string;
  getStyling(name: string, version: string): Promise<StylingRecord>;
  getAvailableUILanguages(): Promise<string[]>;
  getDefaultUILanguage(): Promise<string>;
  /** By language code. */
  getTranslations(version: string): Promise<Record<string, TranslationTable>>;
  /** `languages`: the preferred ones first. */
  getCAPMessage(request: {id: string; languages: string[]}): Promise<CAPMessage>;
  getSoftlinkTitle(id: string, idType: string): Promise<TitleObject>;
  getSoftlinkCategory(id: string, idType: string): Promise<{id: string; name: string}>;
  /** Empty when the filter gives no title. */
  getSwimlaneDynamicTitle(filter: CMSFilter): string;
}
