/*
 * Describes a media item in a column of heading, title, teams, subtitle, entitlement notice and
 * description, leaving out the parts that are empty or don't fit the layout. The outer view owns
 * the focus state and passes it to the content, which turns it into colours. With focusable off
 * there is no state to follow and the content is drawn as focused for good.
 */
import {memo, useState} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive, type InteractiveProps} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import type {MediaIcons} from '@/components/kit/tiles';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {NotEntitledLabel} from './NotEntitledLabel';
import type {ShortDetailsMetadata} from './shortDetailsMetadata';
import {ShortDetailsText} from './ShortDetailsText';
import {ShortDetailsTitle} from './ShortDetailsTitle';

const {margins} = dimensions;
/**
 * The negative margin pulls the teams closer to the title above.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {subtitle}}) =>
  createStyles({
    heading: {flexDirection: 'row', columnGap: margins.xsmall},
    teams: {marginTop: -margins.xsmall},
    spaced: {marginTop: margins.small},
    besidePoster: {width: 698},
    focusedSubtitle: {color: isMobile ? subtitle.mobile : subtitle.focused},
    unfocusedSubtitle: {color: isMobile ? subtitle.mobile : subtitle.unfocused},
  }),
);

/**
 * The completeDetails flag has no effect on big screens, which show the description anyway.
 */
interface ContentProps extends ShortDetailsMetadata {
  /** On phones and tablets: with the description, and with the heading in landscape too. */
  completeDetails?: boolean | undefined;
  landscape?: boolean | undefined;
  headingTextType?: TextType | undefined;
  titleNumberOfLines?: number | undefined;
  icons?: MediaIcons | undefined;
  channel?: ChannelObject | undefined;
  hasPoster?: boolean | undefined;
}

/**
 * Heading texts double as React keys, so they must differ from each other. The teams line is
 * dropped when it would only repeat the title, and isBlocked hides the description but not the
 * title or subtitle.
 */
function Content({
  heading = [],
  title,
  sportTeamsSubtitle,
  subtitle,
  description,
  isBlocked,
  completeDetails = false,
  landscape = false,
  headingTextType,
  titleNumberOfLines = 2,
  icons,
  channel,
  hasPoster,
  focused,
}: ContentProps & {focused: boolean}) {
  const styles = useStyles(stylesUpdater);
  // Compact means mobile without completeDetails. It drops the description, and in landscape the
  // heading as well: a phone in landscape shows its heading only with completeDetails.
  const isCompact = isMobile && !completeDetails;
  // An item without a channel counts as entitled and gets no notice. The answer is read while
  // rendering, so a later change shows with the next render.
  const isEntitled = !channel || mw.catalog.isChannelEntitled(channel.id);
  // An explicit type from the caller wins over the choice by layout.
  const headingType = headingTextType ?? (isCompact ? TextType.CalloutSmall : TextType.Subhead);
  // The description gets four lines, but only two when the entitlement notice stands above it.
  // Next to a poster its box has a fixed width of 698.
  return (
    <>
      {heading.length > 0 && !(isCompact && landscape) && (
        <View style={styles.heading}>
          {heading.map(text => (
            <ShortDetailsText
              key={text}
              focused={focused}
              textType={headingType}
              testID="short_details_heading"
            >
              {text}
            </ShortDetailsText>
          ))}
        </View>
      )}
      <ShortDetailsTitle
        {...{title, icons, focused}}
        textType={landscape ? TextType.PlayerTitle : TextType.Title1}
        numberOfLines={titleNumberOfLines}
        testID="short_details_title"
      />
      {sportTeamsSubtitle && sportTeamsSubtitle !== title ? (
        <ShortDetailsText
          focused={focused}
          textType={TextType.SportTeams}
          handleEllipsize
          style={styles.teams}
        >
          {sportTeamsSubtitle}
        </ShortDetailsText>
      ) : null}
      {subtitle ? (
        <ShortDetailsText
          textType={isCompact && !landscape ? TextType.CalloutSmall : TextType.Callout}
          textStyle={focused ? styles.focusedSubtitle : styles.unfocusedSubtitle}
          handleEllipsize
          testID="short_details_subtitle"
        >
          {subtitle}
        </ShortDetailsText>
      ) : null}
      {!isEntitled && <NotEntitledLabel style={styles.spaced} />}
      {description && !isBlocked && !isCompact ? (
        <ShortDetailsText
          focused={focused}
          textType={TextType.Description}
          numberOfLines={isEntitled ? 4 : 2}
          style={[styles.spaced, hasPoster && styles.besidePoster]}
          testID="short_details_description"
        >
          {description}
        </ShortDetailsText>
      ) : null}
    </>
  );
}

/**
 * The focus and press handlers are used only while focusable is on; the plain view ignores them.
 */
export interface ShortDetailsViewProps
  extends ContentProps, Pick<InteractiveProps, 'focusPriority' | 'onFocus' | 'onBlur' | 'onPress'> {
  focusable?: boolean | undefined;
  /**
   * Takes effect on big screens only.
   */
  focusOnMount?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The compact description of a media item beside or over a player. */
export const ShortDetailsView = memo(function ShortDetailsView({
  focusable = true,
  focusPriority,
  focusOnMount,
  onFocus,
  onBlur,
  onPress,
  style,
  ...content
}: ShortDetailsViewProps) {
  // Set by the Interactive below, separately from the caller's onFocus and onBlur, which are
  // passed through. Since memo compares props shallowly, a heading array changed in place wouldn't
  // show, while a new array with equal texts renders again.
  const [focused, setFocused] = useState(false);
  return focusable ? (
    <Interactive
      {...{focusPriority, onFocus, onBlur, onPress}}
      activeOpacity={1}
      hasTVPreferredFocus={isBigScreen && focusOnMount}
      onFocusStateChanged={setFocused}
      style={[defaultStyles.noOutline, style]}
      testID="details"
    >
      <Content {...content} focused={focused} />
    </Interactive>
  ) : (
    <View style={style}>
      <Content {...content} focused />
    </View>
  );
});
