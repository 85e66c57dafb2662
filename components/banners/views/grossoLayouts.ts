/*
 * Holds the position, width and line limits of the details for each big-screen banner mode, and
 * picks the entry for a mode. Full is the one mode whose entry also depends on whether the banner
 * is expanded.
 */
import type {ViewStyle} from 'react-native';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {getModeValue, PromotionalBannerMode} from '../PromotionalBannerMode';

const {margins} = dimensions;

interface Layout {
  top: number;
  left?: number;
  box: ViewStyle;
  isCentered: boolean;
  titleNumberOfLines: number;
  synopsisNumberOfLines: number;
  indicatorMargin: number;
  titleTextType?: TextType;
  verticalMargins?: {title: number; header: number; metadata: number; synopsis: number};
}

const narrow = {box: {width: 736}, titleNumberOfLines: 1, synopsisNumberOfLines: 1, indicatorMargin: 130};
const half = {
  box: {width: '50%'},
  titleNumberOfLines: 2,
  synopsisNumberOfLines: 3,
  indicatorMargin: 130,
} as const;

/**
 * Values after a spread replace the shared ones: Framed keeps the 50% width of half but cuts the
 * title from 2 lines to 1 and the indicator margin from 130 to 30. The satisfies clause checks
 * each entry yet keeps the exact mode names.
 */
const layouts = {
  Dynamic: {...narrow, top: 150, isCentered: true},
  Hero: {...narrow, top: 190, isCentered: false, titleTextType: TextType.HeroBannerTitle},
  Full: {...half, top: 0, isCentered: true},
  Desktop: {...half, top: 0, isCentered: true},
  Framed: {
    ...half,
    top: 50,
    left: 60,
    isCentered: false,
    titleNumberOfLines: 1,
    synopsisNumberOfLines: 2,
    indicatorMargin: 30,
    verticalMargins: {
      title: margins.small,
      header: margins.xLarge,
      metadata: margins.medium,
      synopsis: margins.xxLarge,
    },
  },
} satisfies Record<string, Layout>;

/**
 * Same as Full except for its top, which is 100 while collapsed and 0 once expanded.
 */
const collapsedFull: Layout = {...layouts.Full, top: 100};

/** Where the details of a big-screen banner stand. */
export const getGrossoLayout = (mode: PromotionalBannerMode, expanded: boolean): Layout =>
  mode === PromotionalBannerMode.Full && !expanded ? collapsedFull : getModeValue<Layout>(mode, layouts);
