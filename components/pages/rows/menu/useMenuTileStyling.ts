import {useMemo} from 'react';
import {Ratio} from '@/components/kit/media';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Component, TileShape} from '@/mw/cms/model/Component';

const {margins, maxRadius, menuTile} = dimensions;

export const menuSwimlaneDescriptionHeight = isMobile ? 30 : 51;
export const menuTileFrameThickness = menuTile.borderPadding + menuTile.borderWidth;

export const getMenuTileWidth = (shape: TileShape): number =>
  shape === 'rectangle' ? menuTile.rectangleTileWidth : menuTile.circleTileWidth;

export const getTileShape = ({settings}: Component): TileShape => settings?.tileShape ?? 'circle';

const colorsUpdater = new StylesUpdater(({tile}) => tile);

export const useMenuTileStyling = (
  shape: TileShape,
  highlighted = false,
  width = getMenuTileWidth(shape),
) => {
  const colors = useStyles(colorsUpdater);
  return useMemo(() => {
    const isCircle = shape === 'circle';
    const posterSize = {width, height: Math.floor(width / (isCircle || isMobile ? 1 : Ratio.RATIO_16_11))};
    const radius = isCircle ? maxRadius : menuTile.rectangleTileBorderRadius;
    const frame = {
      width: width + 2 * menuTileFrameThickness,
      height: posterSize.height + 2 * menuTileFrameThickness,
    };
    const box = isMobile ? posterSize : frame;
    const styles = {
      contentStyle: {
        width: box.width,
        height: box.height + menuSwimlaneDescriptionHeight,
        alignItems: 'center',
        marginTop: 0,
      },
      focusFrameStyle: {
        ...frame,
        borderWidth: menuTile.borderWidth,
        borderColor: highlighted ? colors.background.selected : 'transparent',
        borderRadius: isMobile ? radius : radius + menuTileFrameThickness,
        alignItems: 'center',
        justifyContent: 'center',
      },
      imageContainerStyle: {
        ...posterSize,
        borderRadius: radius,
        overflow: 'hidden',
        backgroundColor: colors.poster.placeholder.background,
      },
      descriptionStyle: {
        width: '100%',
        // Letters that reach below their line stay whole.
        flexShrink: 0,
        marginTop: isMobile ? margins.small : margins.large,
        paddingHorizontal: isMobile ? 0 : menuTileFrameThickness,
        color: colors.contentText.unfocused,
        ...(isCircle && {textAlign: 'center' as const}),
      },
    } as const;
    return {posterSize, ...styles};
  }, [shape, highlighted, width, colors]);
};
