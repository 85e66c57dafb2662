import {memo, useImperativeHandle, useMemo, type Ref} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {TileContainer, useHover} from '@/components/kit/focus';
import type {TileHandle} from '@/components/kit/swimlanes';
import {TextType, ZelvoText} from '@/components/kit/text';
import {MediaPicture} from '@/components/kit/tiles';
import {pictureFilters, PictureMode, PictureType} from '@/foundation/domain';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {TileShape} from '@/mw/cms/model/Component';
import type {Menu} from '@/mw/cms/model/Menu';
import {mw} from '@/mw/mw';
import {useMenuTileStyling} from './useMenuTileStyling';

interface PlaceholderProps {
  tileShape: TileShape;
  containerStyle?: StyleProp<ViewStyle>;
  onMount?: (() => void) | undefined;
}

interface Props extends PlaceholderProps {
  ref?: Ref<TileHandle> | undefined;
  menu: Menu;
  showDescription?: boolean | undefined;
  /** Of the picture. */
  width?: number | undefined;
  testID?: string | undefined;
  onPress?: ((menu: Menu) => void) | undefined;
}

/** Leads to a category. On big screens its row draws the focus and presses it. */
export const MenuTile = memo(function MenuTile({
  ref,
  menu,
  tileShape,
  showDescription,
  width,
  containerStyle,
  onPress,
  onMount,
  testID,
}: Props) {
  const {hovered, onHoverStateChanged, mouseEnabled} = useHover();
  const styling = useMenuTileStyling(tileShape, hovered, width);
  const {posterSize} = styling;
  const source = useMemo(() => {
    const uri = mw.catalog.getPictureUrl(
      menu,
      PictureType.Logo,
      posterSize.width,
      posterSize.height,
      PictureMode.FIT,
      [pictureFilters.fillBlur],
    );
    return uri ? {uri} : undefined;
  }, [menu, posterSize.width, posterSize.height]);
  const press = () => onPress?.(menu);
  useImperativeHandle(ref, () => ({onPress: press}));

  const picture = (
    <View style={styling.imageContainerStyle}>
      <MediaPicture source={source} resizeMode="cover" />
    </View>
  );
  return (
    <TileContainer
      {...{onMount, onHoverStateChanged}}
      focusable={isMobile}
      style={[styling.contentStyle, containerStyle]}
      onPress={isMobile || mouseEnabled ? press : undefined}
      testID={testID ?? `tile_${StringUtils.humanCaseToSnakeCase(menu.title)}`}
    >
      {isMobile ? picture : <View style={styling.focusFrameStyle}>{picture}</View>}
      {showDescription && (
        <ZelvoText
          textType={TextType.MenuTile}
          numberOfLines={1}
          ellipsizeMode="tail"
          style={styling.descriptionStyle}
          testID="title"
        >
          {menu.title}
        </ZelvoText>
      )}
    </TileContainer>
  );
});
MenuTile.displayName = 'MenuTile';

export const MenuTilePlaceholder = ({tileShape, containerStyle, onMount}: PlaceholderProps) => {
  const {contentStyle, focusFrameStyle, imageContainerStyle} = useMenuTileStyling(tileShape);
  const picture = <View style={[imageContainerStyle, {opacity: dimensions.opacity.xxlow}]} />;
  return (
    <TileContainer focusable={false} style={[contentStyle, containerStyle]} onMount={onMount}>
      {isMobile ? picture : <View style={focusFrameStyle}>{picture}</View>}
    </TileContainer>
  );
};
MenuTilePlaceholder.displayName = 'MenuTilePlaceholder';
