import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {ContainerProps} from '@/components/kit/focus';
import type {IconType} from '@/components/kit/icons';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TileBehaviour} from '../behaviour/useMediaTileHelpers';
import type {TileIconsOptions} from '../behaviour/useMediaTileIcons';
import type {InfoSection} from '../info/useMediaInfoSection';
import type {MediaTileType} from '../MediaTileType';

/** What a tile shows otherwise than its item would have it. */
export interface TileConfig {
  title?: string | undefined;
  /** Name an episode by its own title, not by its series. */
  showEpisodeTitle?: boolean | undefined;
  infoSection?: InfoSection | undefined;
  customPlaceholderIcon?: IconType | undefined;
  hideChannelIcon?: boolean | undefined;
  hideProgress?: boolean | undefined;
  isBlocked?: boolean | undefined;
}

/** The props of the media tiles of every screen. */
export interface CommonTileProps
  extends
    TileBehaviour,
    Pick<
      TileIconsOptions,
      'includeTags' | 'includeIcons' | 'maxTags' | 'maxIcons' | 'additionalTags' | 'additionalIcons'
    >,
    Pick<ContainerProps, 'scrollOnFocus' | 'focusPriority'> {
  config?: TileConfig | undefined;
  tileType?: MediaTileType | undefined;
  /** A portrait poster. */
  vertical?: boolean | undefined;
  onFocus?: ((media: MediaObject, event?: object) => void) | undefined;
  onMount?: (() => void | (() => void)) | undefined;
  /** In place of the picture. */
  renderMediaPoster?: (() => ReactNode) | undefined;
  posterMaskVisible?: boolean | undefined;
  /** With false once a live event is over: its list is to leave it out. */
  onVisibilityChangeRequest?: ((visible: boolean) => void) | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}
