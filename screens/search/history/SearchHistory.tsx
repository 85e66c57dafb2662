/*
 * Shows the latest phrases as a row of buttons that scrolls sideways, with a button to clear them.
 * Desktop browsers also get arrows, which change scrollIndex; an effect turns this index into an
 * offset by adding up the measured widths of the phrases before it. The widths are collected as
 * the buttons are laid out.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {IconButton} from '@/components/kit/inputs';
import {fixFlatlistRTLOffset} from '@/components/kit/lists/basic/rtlOffsets';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useChangeEffect, useLazyValue, useRtl} from '@/foundation/hooks';
import {isBigScreen, isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

const {margins, icon} = dimensions;
const gap = margins.small;
/**
 * One shared array, because a new default on each render would count as a change of the phrases
 * and run the effects below again.
 */
const noPhrases: readonly string[] = [];

const stylesUpdater = new StylesUpdater(({searchScreen}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', gap: isBigScreen ? margins.large : 0},
    titleRow: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
    title: {color: searchScreen.history},
    phrases: {gap, alignItems: 'center'},
    icons: {flexDirection: 'row'},
    icon: searchScreen.icon,
  }),
);

/**
 * All these buttons have the same description, so the testID is what tells them apart.
 */
function SearchHistoryIconButton({type, ...props}: {type: IconType; testID: string; onPress: () => void}) {
  const {t} = useTranslation();
  const color = useStyles(stylesUpdater).icon;
  return (
    <IconButton
      {...props}
      description={t('search.history')}
      buttonSize={icon.medium}
      menuIconSelectionBorderSize={3}
      iconComponent={<Icon {...{type, color}} size={icon.xxsmall} />}
    />
  );
}

/**
 * An empty phrase gives the bare prefix without a trailing underscore.
 */
const getPhraseTestID = (phrase: string) =>
  phrase ? `button_search_history_${StringUtils.humanCaseToSnakeCase(phrase)}` : 'button_search_history';

interface Props {
  visible?: boolean | undefined;
  searchPhrases?: readonly string[] | undefined;
  onSearchPhrasePress: (phrase: string) => void;
  onClearPress: () => void;
}

/** The latest phrases, to be searched again. */
export function SearchHistory({visible = true, searchPhrases = noPhrases, ...props}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  const list = useRef<ScrollView>(null);
  // Kept outside the React state, so measuring a button does not cause a render. Widths are stored
  // by phrase, which relies on the phrases being distinct, as do the keys of the list.
  const widths = useLazyValue(() => new Map<string, number>());
  const [scrollIndex, setScrollIndex] = useState(0);

  // A new list starts from its first phrase again; the old index could lie beyond its end.
  useChangeEffect(() => setScrollIndex(0), [searchPhrases]);
  useChangeEffect(() => {
    // Counts one gap after each phrase, and 0 for a width not measured yet. Widths of 80 and 120
    // give 200 plus two gaps, which is where the third phrase starts.
    const measure = (phrases: readonly string[]) =>
      phrases.reduce((sum, phrase) => sum + (widths.get(phrase) ?? 0) + gap, 0);
    const offset = measure(searchPhrases.slice(0, scrollIndex));
    // The full width has no gap after the last phrase, so one is taken off. It is needed only from
    // right to left, where the offset is converted with its help.
    list.current?.scrollTo({x: isRtl ? fixFlatlistRTLOffset(offset, measure(searchPhrases) - gap) : offset});
  }, [scrollIndex, searchPhrases]);
  // Has to stay below the hooks, which must run in the same order on every render.
  if (!visible || searchPhrases.length === 0) return null;

  const title = (
    <ZelvoText textType={TextType.CalloutBold} style={styles.title}>
      {t('search.history')}
    </ZelvoText>
  );
  // The left arrow jumps straight back to the start, while the right one moves on by a phrase and
  // stops at the last: with 5 phrases the index ends at 4.
  const icons = (
    <View style={styles.icons}>
      {isDesktopBrowser && (
        <>
          <SearchHistoryIconButton
            type={IconType.ArrowLeft}
            testID="arrow_left"
            onPress={() => setScrollIndex(0)}
          />
          <SearchHistoryIconButton
            type={IconType.ArrowRight}
            testID="arrow_right"
            onPress={() => setScrollIndex(Math.min(scrollIndex + 1, searchPhrases.length - 1))}
          />
        </>
      )}
      <SearchHistoryIconButton type={IconType.ClearSearch} testID="clear" onPress={props.onClearPress} />
    </View>
  );
  // Taps are marked as handled by the buttons, so a phrase reacts to the first tap even while the
  // keyboard is open.
  const phrases = (
    <ScrollView
      horizontal
      ref={list}
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.phrases}
      testID="search_history"
    >
      {searchPhrases.map(phrase => (
        <View key={phrase} onLayout={({nativeEvent}) => widths.set(phrase, nativeEvent.layout.width)}>
          <ZelvoButton
            text={phrase}
            size={ButtonSize.S}
            theme={isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Secondary}
            testID={getPhraseTestID(phrase)}
            onPress={() => props.onSearchPhrasePress(phrase)}
          />
        </View>
      ))}
    </ScrollView>
  );

  // On big screens the three parts share one row inside a focus parent; elsewhere the phrases get
  // a line of their own below the title and icons.
  return isBigScreen ? (
    <FocusParent debugName="SearchHistory" enterStrategy="topLeft" style={styles.row}>
      {title}
      {phrases}
      {icons}
    </FocusParent>
  ) : (
    <View>
      <View style={styles.titleRow}>
        {title}
        {icons}
      </View>
      {phrases}
    </View>
  );
}
