import type {ComponentType, ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {DataFetcherFactory, DataFetcherState} from '@/components/kit/data';
import type {MediaTileProps} from '@/components/kit/tiles';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Component, ComponentSettings} from '@/mw/cms/model/Component';
import type {GridInsets} from '../animated/gridLayout';
import type {GridDataEvents} from '../animated/ReanimatedGridProps';

/** What the media grids of all screens take. */
export interface CommonMediaGridProps {
  dataFetcherFactory: DataFetcherFactory<MediaObject>;
  dataEvents?: GridDataEvents | undefined;
  /** With another one the same items are drawn again: something about them has changed. */
  revision?: number | undefined;
  /** Of the page's component: `showEpisodeTitle` is read. */
  componentSettings?: ComponentSettings | undefined;
  contentLocation?: MediaTileProps['contentLocation'];
  minimumSpacing?: number | undefined;
  maximumSpacing?: number | undefined;
  contentInset?: GridInsets | undefined;
  onTileFocus?: ((index: number, media: MediaObject) => void) | undefined;
  onNewData?: ((media: readonly MediaObject[]) => void) | undefined;
  onDataFetcherStateChanged?: ((state: DataFetcherState) => void) | undefined;
  style?: StyleProp<ViewStyle>;
}

export interface MediaGridGrossoProps<HeaderProps extends object = object> extends CommonMediaGridProps {
  onFocusEscape?: (() => void) | undefined;
  /** Drawn above the tiles, when its props are given too. */
  HeaderComponent?: ComponentType<HeaderProps> | undefined;
  headerProps?: HeaderProps | undefined;
  /** Answers true when it has taken the key. */
  onBack?: (() => boolean) | undefined;
  /** The page's component, which may ask for new content from time to time. */
  grid?: Component | undefined;
  focusOnAppear?: boolean | undefined;
  /** Each new value but an empty one moves the focus into the grid. */
  focusTrigger?: unknown;
  focusPriority?: number | undefined;
  previewPlaybackSupported?: boolean | undefined;
}

export interface MediaGridPiccoloProps extends CommonMediaGridProps {
  headerElement?: ReactNode;
  /** The height of the header. */
  topInset?: number | undefined;
}
