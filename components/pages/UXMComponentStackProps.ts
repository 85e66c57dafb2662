import type {ReactNode, Ref} from 'react';
import type {BannerOptions} from '@/components/banners/BannerProps';
import type {PromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import type {VerticalStackOptions} from '@/components/kit/lists/verticalStack/VerticalStackProps';
import type {Insets} from '@/components/kit/swimlanes';
import type {Component} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {CustomComponent} from './data/CustomComponent';
import type {PageOptions} from './data/useUXMComponentStack';
import type {VodCategory} from './data/vodCategory';
import type {PreviewPlaybackOwners} from './PreviewPlaybackOwners';

/** `'header'` stands for the element above the rows of phones and tablets. */
export type VisibleEntry = Component | CustomComponent | 'header';

/** What a screen says to every row of its page. */
export interface RowOptions {
  onMenuPress?: ((menu: Menu) => void) | undefined;
  /** The rest is for big screens. */
  previewPlaybackSupported?: boolean | undefined;
  previewPlaybackOwners?: PreviewPlaybackOwners | undefined;
  promotionalBannerProps?: (BannerOptions & {defaultMode?: PromotionalBannerMode | undefined}) | undefined;
}

/** On big screens only. */
interface UXMComponentStackHandle {
  resetFocus: () => void;
  focusBreadcrumb: (category: VodCategory | undefined) => void;
}

export interface UXMComponentStackProps extends PageOptions, RowOptions, VerticalStackOptions {
  ref?: Ref<UXMComponentStackHandle> | undefined;
  debugName: string;
  rowInsets?: Insets | undefined;
  /** The screen shows the banners itself. On big screens the rows wait for the promise. */
  onLoadExternalPromotionalBanners?: ((banners: readonly Component[]) => Promise<unknown>) | undefined;
  /** The page is one grid, which the screen has to draw. */
  onFetchedGrid: (grid: Component) => void;
  onFetchedGridMenu?: ((gridMenu: Component) => void) | undefined;
  onFetchingStarted?: (() => void) | undefined;
  onFetchingFinished?: (() => void) | undefined;
  onVisibleComponentsChange?: ((entries: VisibleEntry[]) => void) | undefined;

  // On phones and tablets:
  header?: {element: ReactNode; height: number} | undefined;

  // On big screens:
  customComponents?: readonly CustomComponent[] | undefined;
  /** The banners are the first rows. */
  displayPromotionalBanners?: boolean | undefined;
  onPromotionalBannersReady?: (() => void) | undefined;
  onFocusChange?: ((visibleRowIndex: number, elementIndex: number, media?: MediaObject) => void) | undefined;
  onBack?: (() => boolean | undefined) | undefined;
}
