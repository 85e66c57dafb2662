/*
 * Lays out the subscriptions as one scrolling page: buttons on top, then the main tile at full
 * width, then the others in two columns. The tiles are drawn by the caller's renderTile, which
 * here receives just the item and a style. Whenever the content changes its height, the focused
 * element is brought back into view.
 */
import {useRef} from 'react';
import {ScrollView, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {browserPage} from '@/platform/payments/browserPage';
import type {SubscriptionsViewProps} from './SubscriptionsViewProps';

const {margins} = dimensions;

/**
 * The negative margin of others cancels the outer padding of its tiles. Two tiles of 50% thus line
 * up with the edges of the main tile and keep twice margins.small between them.
 */
const styles = createStyles({
  content: {paddingHorizontal: margins.xxLarge, paddingTop: margins.small, paddingBottom: margins.xxLarge},
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: margins.large,
    paddingVertical: margins.small,
  },
  button: {minWidth: 460, flexShrink: 1},
  others: {flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -margins.small},
  other: {width: '50%', paddingHorizontal: margins.small},
});

/** The main subscription across the pane, the others two in a row. */
export function SubscriptionsViewGrosso({mainItem, otherItems, buttons, renderTile}: SubscriptionsViewProps) {
  // Empty until the ScrollView is mounted, hence the optional access in followFocus.
  const scrollView = useRef<ScrollView>(null);
  // A tile that has just been bought grows, and takes its focused button along.
  const followFocus = () => browserPage.revealFocusWithin(scrollView.current?.getScrollableNode());
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <ScrollView
        ref={scrollView}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        onContentSizeChange={followFocus}
      >
        <FocusParent style={styles.buttons}>
          {buttons.map(button => (
            <ZelvoButton key={button.text} {...button} scrollOnFocus style={styles.button} />
          ))}
        </FocusParent>
        {mainItem && renderTile(mainItem)}
        <View style={styles.others}>{otherItems.map(item => renderTile(item, styles.other))}</View>
      </ScrollView>
    </ZelvoInteractiveController>
  );
}
