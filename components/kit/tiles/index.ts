export {useMediaTileHelpers, type MediaTileHandle, type OnTilePress} from './behaviour/useMediaTileHelpers';
export {useMediaTileIcons} from './behaviour/useMediaTileIcons';
export {eventProgressRefreshInterval} from './behaviour/progressClock';
export {useProgress} from './behaviour/useProgress';
export {channelIconOffset} from './channelIconOffset';
export {ChannelIcon, unavailableChannelStyle, type ChannelIconProps} from './channels/ChannelIcon';
export {
  ChannelIconSizeType,
  ChannelIconType,
  getChannelIconSize,
  getChannelIconSizeStyle,
  maxSizeRelativeToDiameter,
} from './channels/channelIconSizes';
export {ChannelNumber, defaultChannelNumberSize} from './channels/ChannelNumber';
export {useChannelIconStyle} from './channels/useChannelIconStyle';
export {EventSelector} from './events/EventSelector';
export {EventSelectorChannelButton} from './events/EventSelectorChannelButton';
export * from './focusFrame';
export {EmojiFlagText} from './info/EmojiFlagText';
export * from './info/eventDates';
export {joinMediaInfoSections, type JoinPosition} from './info/joinMediaInfoSections';
export {getDurationInfo, getGenresInfo} from './info/mediaInfo';
export {useMediaInfoSection, type InfoSection} from './info/useMediaInfoSection';
export {useMediaLabels, useMediaTileConfig} from './info/useMediaLabels';
export {ChannelTile} from './media/ChannelTile';
export {MediaTileBase} from './media/MediaTileBase';
export {MediaTileOverlayContext} from './media/MediaTileOverlayContext';
export type {TileConfig} from './media/TileConfig';
export {posterHorizontalDisplacement, posterVerticalDisplacement} from './media/tileGrowth';
export {MediaTile, type MediaTileProps} from './MediaTile';
export {default as MediaTileFocusFrame, StaticFocusFrame} from './MediaTileFocusFrame';
export {MediaTileType} from './MediaTileType';
export {MediaPicture} from './posters/MediaPicture';
export {ZelvoFastImage} from './posters/ZelvoFastImage';
export {TilePreviewContext, type TilePreview} from './preview/TilePreviewContext';
export {SportEventTile} from './sport/SportEventTile';
export {StaticTile} from './StaticTile';
export * from './tags/mediaIcons';
export {prepareEventIcons} from './tags/prepareEventIcons';
export {prepareMediaIcons} from './tags/prepareMediaIcons';
export * from './tags/Tags';
export * from './tags/tagSizes';
export {TileIconsRow} from './tags/TileIconsRow';
export {ZelvoTag} from './tags/ZelvoTag';
export * from './tileDimensions';
export {MediaTilePiccolo} from './touch/MediaTilePiccolo';
