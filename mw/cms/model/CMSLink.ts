export enum LinkType {
  MENU = 'menu-slug',
  PAGE = 'page-slug',
}

/** What a menu item leads to. */
export interface CMSLink {
  type: LinkType;
  slug: string;
  /** How the query back office looks the page up. */
  idType?: string | undefined;
}
