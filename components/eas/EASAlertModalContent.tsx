/*
 * Lays out one page of an alert: header, page number, scrollable message, announcement of the next
 * page and the controls. The page index lives here and is handed to the swipe, arrow and dot
 * navigators, which ask for another page through one shared callback. The scroll view is keyed by
 * the page index, so each page gets a new one instead of inheriting the scroll position. Texts
 * come from a hook as a list parallel to the alert's infos.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {FocusableScrollView} from '@/components/kit/richText';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {withinBoundaries} from '@/foundation/utils';
import {i18n, PostProcessors} from '@/i18n';
import type {EASAlert} from '@/mw/eas/EASAlert';
import {ArrowsPageNavigator} from './pageNavigators/ArrowsPageNavigator';
import {DotsPageNavigator} from './pageNavigators/DotsPageNavigator';
import {GesturePageNavigator} from './pageNavigators/GesturePageNavigator';
import {useAlertTexts} from './useAlertTexts';

const {margins, popup} = dimensions;
/**
 * These replace the default directions of the gesture navigator, which include up and down;
 * vertical swipes are needed for scrolling the message.
 */
const previousPageOn = [Direction.Left];
const nextPageOn = [Direction.Right];

/**
 * In `scrolled`, growing to the full height centres a short message vertically, while a long one
 * can still exceed the view and scroll.
 */
const stylesUpdater = new StylesUpdater(({easAlertModal}) =>
  createStyles({
    page: {
      ...defaultStyles.flex1,
      padding: margins.xxLarge,
      borderRadius: popup.radius,
      backgroundColor: easAlertModal.background,
    },
    text: {color: easAlertModal.text, textAlign: 'center'},
    message: {...defaultStyles.flex1, marginVertical: margins.large},
    scrolled: {flexGrow: 1, justifyContent: 'center'},
    footer: {alignItems: 'center', gap: margins.large},
    button: {minWidth: isBigScreen ? 280 : 200},
  }),
);

interface Props {
  easAlert: EASAlert;
  preventClosing: boolean;
  onClose: () => void;
}

/** One page for each language of the alert, with all its texts in that language. */
export const EASAlertModalContent = ({easAlert: {infos}, preventClosing, onClose}: Props) => {
  const styles = useStyles(stylesUpdater);
  const texts = useAlertTexts(infos);
  const [pageIndex, setPageIndex] = useState(0);
  const numberOfPages = infos.length;
  const paging = {
    pageIndex,
    numberOfPages,
    // Limits a turn to one page either way, so from page 0 a request for page 3 leads to page 1.
    // The first and last page are not checked here: `requestNeighbour` has already kept its
    // request within them.
    onPageRequest: (index: number) => setPageIndex(withinBoundaries(pageIndex - 1, pageIndex + 1, index)),
  };

  // An alert without infos has no texts at this index. The general `i18n.t` then serves the header
  // and the button, and the message stays empty.
  const {t = i18n.t, getMessage} = texts[pageIndex] ?? {};
  const info = infos[pageIndex];
  // Also true without any pages, since 0 >= -1, so the close button is still shown. On small
  // screens it otherwise appears only once the last page is reached.
  const isLastPage = pageIndex >= numberOfPages - 1;
  const renderText = (textType: TextType, text: string | undefined) => (
    <ZelvoText textType={textType} style={styles.text}>
      {text}
    </ZelvoText>
  );

  return (
    <GesturePageNavigator {...paging} {...{previousPageOn, nextPageOn}}>
      <View style={styles.page} testID="eas_alert">
        {renderText(TextType.EasAlertHeader, t('eas.header', {postProcess: PostProcessors.ToUpperCase}))}
        {renderText(
          TextType.EasAlertCallout,
          t('eas.pageNumber', {pageNumber: pageIndex + 1, numberOfPages}),
        )}
        <View style={styles.message}>
          <ArrowsPageNavigator {...paging}>
            <FocusableScrollView
              key={pageIndex}
              scrollStep={100}
              focusWhenReady
              alwaysBounceVertical={false}
              showsHorizontalScrollIndicator={false}
              contentContainerStyle={styles.scrolled}
            >
              {renderText(TextType.EasAlertMessage, info && getMessage?.(info))}
            </FocusableScrollView>
          </ArrowsPageNavigator>
        </View>
        <FocusParent style={styles.footer}>
          {renderText(TextType.EasAlertCallout, texts[pageIndex + 1]?.announcement)}
          {isMobile && numberOfPages > 1 && <DotsPageNavigator {...paging} interactive={false} />}
          {(isLastPage || isBigScreen) && (
            <ZelvoButton
              text={t('common.close')}
              style={styles.button}
              disabled={preventClosing}
              onPress={() => {
                // Keeps closing blocked in the handler itself, independent of how the button
                // treats a press while disabled.
                if (!preventClosing) onClose();
              }}
            />
          )}
        </FocusParent>
      </View>
    </GesturePageNavigator>
  );
};
