import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {Insets} from '@/components/kit/swimlanes';
import type {RowHandle} from '@/components/pages/rows/RowProps';
import type {Component} from '@/mw/cms/model/Component';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {PromotionalBannerData} from './PromotionalBannerData';
import type {PromotionalBannerMode} from './PromotionalBannerMode';

/** Only the banner of big screens offers it. */
export interface BannerHandle extends RowHandle {
  focus: () => void;
  hasFocusableChildren: () => boolean;
  /** A live programme plays on while the focus is elsewhere. */
  hasUninterruptiblePreviewPlayback: () => boolean;
}

/** What a screen may say about the look of its banners. */
export interface BannerOptions {
  style?: StyleProp<ViewStyle>;
  /** Of the details. */
  insets?: Insets | undefined;
  /** How far the rows reach up over the banner. */
  overlapHeight?: number | undefined;
  staticallyFocused?: boolean | undefined;
  focusOnAppear?: boolean | undefined;
  progressIndicatorOffset?: number | undefined;
  rotationEnabled?: boolean | undefined;
  onMobileSwimlaneOverlapChange?: ((overlap: number) => void) | undefined;
}

export interface BannerProps extends BannerOptions {
  ref?: Ref<BannerHandle> | undefined;
  mode: PromotionalBannerMode;
  expanded?: boolean | undefined;
  /** On big screens; with false only the picture is left. */
  detailsVisible?: boolean | undefined;
  holdFocus?: boolean | undefined;
  previewPlaybackSupported?: boolean | undefined;
  previewPlaybackEnabled?: boolean | undefined;
  onFocus?: (() => void) | undefined;
  onBlur?: (() => void) | undefined;
  onHeightChange?: ((height: number) => void) | undefined;
  onLoaded?: ((empty: boolean, height: number) => void) | undefined;
  /** It can be shown, and take the focus. */
  onReady?: (() => void) | undefined;
}

export interface PromotionalBannerProps extends BannerProps {
  /** A hero banner or hotspot of a page, or the item of a dynamic banner. */
  dataSource?: Component | MediaObject | undefined;
  /** Held back: nothing is fetched. */
  pending?: boolean | undefined;
  visible?: boolean | undefined;
  onElementFocus?: ((index: number, mayLeaveUpwards: boolean) => void) | undefined;
}

export interface BannerActionHandlers {
  onMoreInfo: (media: MediaObject) => void;
  onStartPlayback: (media: MediaObject, fullScreen?: boolean) => void;
  onRestartPlayback: (media: MediaObject, fullScreen?: boolean) => void;
}

export interface BannerViewProps extends BannerProps {
  data: PromotionalBannerData;
  contentLocation: ContentLocation;
  handlers: BannerActionHandlers;
}
