import type {BreadcrumbSwimlaneProps} from '../rows/BreadcrumbSwimlane';
import type {VodScreenQueryParametersProps} from '../rows/VodScreenQueryParameters';
import type {VodCategory} from './vodCategory';

export enum CustomComponentType {
  breadcrumbs = 'breadcrumbs',
  queryParameters = 'queryParameters',
}

export enum UXMComponentPlacement {
  afterPromoBanner = 'afterPromoBanner',
  afterBreadcrumbs = 'afterBreadcrumbs',
}

/** A row that a screen adds to a page. */
export type CustomComponent = {
  title: string;
  /** A number is an index among the page's rows, the banners not counted. */
  placement: UXMComponentPlacement | number;
} & (
  | {
      type: CustomComponentType.breadcrumbs;
      props: Omit<BreadcrumbSwimlaneProps, 'items' | 'title'>;
      data?: readonly VodCategory[] | undefined;
    }
  | {type: CustomComponentType.queryParameters; props: VodScreenQueryParametersProps}
);
