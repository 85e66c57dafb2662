/*
 * Draws a label whose text, colours, height and shape follow from the tag's type and the position
 * it is shown in. The type picks a translation key and a pair of colours. The position picks the
 * base style and, together with the requested size, the final size, which in turn gives the
 * height. Icon size, padding beside an icon and round ends are all computed from that height.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewProps, type ViewStyle} from 'react-native';
import {Icon} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {readableOn} from '@/foundation/ui/colors';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {StringUtils} from '@/foundation/utils';
import {PostProcessors} from '@/i18n';
import {TagPosition, TagTypes, type Tag} from './Tags';
import {
  getDefaultTagSize,
  getSizeVariantPaddingHorizontal,
  getTagHeight,
  minTagWidth,
  TagSize,
} from './tagSizes';

const {small, xsmall} = dimensions.margins;
const byScreen = (mobile: number, defaultValue: number) => getValue({mobile, defaultValue});

/**
 * DateTime and PcRating have no entry, as their text comes with the tag; without a customText they
 * are drawn empty.
 */
const texts: Partial<Record<TagTypes, string>> = {
  [TagTypes.LiveBroadcastNow]: 'tags.liveBroadcast',
  [TagTypes.LiveBroadcastFuture]: 'tags.liveBroadcast',
  [TagTypes.Now]: 'tags.now',
  [TagTypes.New]: 'tags.new',
  [TagTypes.PurchasablePpv]: 'tags.ppv',
  [TagTypes.PurchasedPpv]: 'tags.ppv',
  [TagTypes.NewRecording]: 'tags.newRecording',
};

/**
 * Keyed by tag type, plus one monochromatic entry that replaces the type's own colours. A new tag
 * type needs an entry here, or reading its background fails.
 */
const colorsUpdater = new StylesUpdater(({tags}) => ({
  monochromatic: tags.monochromatic,
  [TagTypes.LiveBroadcastNow]: tags.liveBroadcast.now,
  [TagTypes.LiveBroadcastFuture]: tags.liveBroadcast.future,
  [TagTypes.Now]: tags.now,
  [TagTypes.New]: tags.new,
  [TagTypes.PurchasablePpv]: tags.purchasablePpv,
  [TagTypes.PurchasedPpv]: tags.purchasedPpv,
  [TagTypes.NewRecording]: tags.newRecording,
  [TagTypes.DateTime]: tags.dateTime,
  [TagTypes.PcRating]: tags.pcRating,
}));

const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center'},
  [TagPosition.Poster]: {
    justifyContent: 'center',
    borderTopEndRadius: RADIUS,
    borderBottomEndRadius: RADIUS,
    paddingVertical: 0,
  },
  [TagPosition.Title]: {
    justifyContent: 'center',
    borderRadius: RADIUS,
    marginHorizontal: byScreen(6, 10),
  },
  [TagPosition.Details]: {
    justifyContent: 'center',
    paddingHorizontal: byScreen(10, 20),
    paddingVertical: 5,
    borderRadius: 20,
  },
  [TagPosition.Default]: {minWidth: minTagWidth, justifyContent: 'center'},
  posterText: {paddingHorizontal: byScreen(8, 14)},
  titleText: {paddingHorizontal: small},
  textAfterIcon: {paddingHorizontal: isMobile ? xsmall : small},
});

const textTypes: Record<TagSize, TextType> = {
  [TagSize.Poster]: TextType.PosterTag,
  [TagSize.Details]: TextType.PosterTag,
  [TagSize.Big]: TextType.Title3,
  [TagSize.Small]: TextType.CalloutSmallBold,
  [TagSize.Title]: TextType.CalloutSmallBold,
};

/**
 * On posters and titles the text carries the side padding itself, with or without an icon.
 * Elsewhere the box has it, so the text needs room only beside an icon; false adds no style.
 */
function getTextRoom(position: TagPosition, hasIcon: boolean) {
  if (position === TagPosition.Poster) return styles.posterText;
  if (position === TagPosition.Title) return styles.titleText;
  return hasIcon && styles.textAfterIcon;
}

interface ZelvoTagProps extends Omit<ViewProps, 'style'> {
  tag: Tag;
  position?: TagPosition | undefined;
  size?: TagSize | undefined;
  monochromatic?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A small coloured label. */
export const ZelvoTag = memo(function ZelvoTag({
  tag: {type, customText, iconType, roundTagsPositions},
  position = TagPosition.Default,
  size: givenSize,
  monochromatic = false,
  style,
  ...viewProps
}: ZelvoTagProps) {
  const {t} = useTranslation();
  const {background, text: letters} = useStyles(colorsUpdater)[monochromatic ? 'monochromatic' : type];
  // The icon and the text share this colour, so they stay alike on any background.
  const text = readableOn(background, letters);
  const size = getDefaultTagSize(givenSize, position);
  const height = getTagHeight(size, position);
  // With a height of 24 the icon is floor(14.4) = 14 high, the padding beside it floor((24 - 14) /
  // 2) = 5, and round ends get a radius of 12. The icon thus has about the same room at the side
  // as above and below.
  const iconSize = Math.floor(0.6 * height);
  const key = texts[type];
  // Later styles override earlier ones, so the order counts: the padding for an icon replaces that
  // of the position or size, round ends replace the plain corner radius, and the caller's style
  // has the last word.
  return (
    <View
      {...viewProps}
      style={[
        styles.row,
        styles[position],
        position === TagPosition.Default && {
          borderRadius: size === TagSize.Big ? 2 * RADIUS : RADIUS,
          paddingHorizontal: getSizeVariantPaddingHorizontal(size),
        },
        {height, backgroundColor: background},
        iconType && {paddingHorizontal: Math.floor((height - iconSize) / 2)},
        roundTagsPositions?.includes(position) && {borderRadius: Math.round(height / 2)},
        style,
      ]}
    >
      {iconType && <Icon type={iconType} size={iconSize} color={text} />}
      <ZelvoText
        aria-hidden
        numberOfLines={1}
        textType={textTypes[size]}
        style={[getTextRoom(position, iconType !== undefined), {color: text}]}
        testID={`tag_${StringUtils.humanCaseToSnakeCase(type)}`}
      >
        {customText ?? (key ? t(key, {postProcess: PostProcessors.ToUpperCase}) : '')}
      </ZelvoText>
    </View>
  );
});
ZelvoTag.displayName = 'ZelvoTag';
