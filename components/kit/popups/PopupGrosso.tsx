/*
 * Builds the popup as a card of two parts inside Modal: the content with icon, heading and
 * children above, the buttons below. Both parts are focus parents with opposite priorities, and
 * the parent around them enters by priority, so one flag decides where the focus goes first. If
 * the popup is scrollable, just the upper part moves and the buttons stay in view.
 */
import {ScrollView, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {ConditionalWrapper, FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {Icon} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useScreenInfo} from '@/foundation/hooks';
import {isAnyBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {Modal} from './Modal';
import {popupContentStylesUpdater} from './popupContentStyles';
import {PopupHeading} from './PopupHeading';
import type {PopupProps} from './PopupProps';
import {usePopupButtons, usePopupEnd} from './usePopupButtons';
import {useScrollingByArrows} from './useScrollingByArrows';

const stylesUpdater = new StylesUpdater(({defaultColors, popup}) =>
  createStyles({
    card: {...defaultStyles.popup, flexDirection: 'column'},
    clipped: {overflow: 'hidden'},
    scrollView: {backgroundColor: popup.background, flexGrow: 0},
    shrinkable: {flexShrink: 1},
    upperPart: {borderBottomLeftRadius: 0, borderBottomRightRadius: 0},
    lowerPart: {borderTopLeftRadius: 0, borderTopRightRadius: 0},
    icon: {alignSelf: 'center', margin: dimensions.margins.xLarge},
    iconColor: defaultColors.icon,
  }),
);

/** A card in the middle of a big screen. */
export function PopupGrosso(props: PopupProps) {
  const {width = dimensions.popup.width, actions, layerPriority, icon, children} = props;
  const {containerStyle, childrenContainerStyle, menuStyle} = props;
  // With menuHasPreferredFocus the menu gets priority 1 and the content 0; without it the numbers
  // change places. Change them together, or the two parts may end up equal.
  const {scrollable = false, menuHasPreferredFocus = false} = props;
  const shared = useStyles(popupContentStylesUpdater);
  const styles = useStyles(stylesUpdater);
  const {size} = useScreenInfo();
  const buttons = usePopupButtons(props);
  const end = usePopupEnd(props);
  // Both results belong together: scrollProps go to the ScrollView, and scrollOn is the card's
  // onFocusTrapped handler, with the trap set just for scrollable popups.
  const {scrollProps, scrollOn} = useScrollingByArrows();
  // Modal, content and menu share this width so that the two parts line up as one card.
  const widthStyle = {width};

  // False when there are no buttons. The highlighted flag is dropped before the spread because the
  // buttons here all have the Primary theme. The lowerPart style stands last so that menuStyle
  // cannot round the corners that meet the content.
  const menu = buttons.length > 0 && (
    <FocusParent
      enterStrategy="byPriority"
      focusPriority={menuHasPreferredFocus ? 1 : 0}
      style={[
        shared.container,
        shared.content,
        widthStyle,
        containerStyle,
        shared.menu,
        shared.menuFlexParams,
        buttons.length === 1 && shared.menuCentered,
        menuStyle,
        styles.lowerPart,
      ]}
    >
      {buttons.map(({key, highlighted: _highlighted, ...button}) => (
        <ZelvoButton key={key} {...button} theme={ZelvoButtonTheme.Primary} />
      ))}
    </FocusParent>
  );
  // A function replaces the whole menu, including its focus parent and styles. If it returns null,
  // the content keeps its lower corners, as they are squared just when something follows.
  const lowerPart = typeof actions === 'function' ? actions() : menu;

  // Modal can be told it is visible at all times because PopupView draws this component for a
  // visible popup alone. The card takes at most 95% of the height, 1026 of 1080, for instance.
  return (
    <Modal visible onClose={end(props.onModalClose)} contentStyle={widthStyle} layerPriority={layerPriority}>
      <ZelvoInteractiveController omitGeometryCaching>
        <FocusParent enterStrategy="byPriority" trapFocus={scrollable} onFocusTrapped={scrollOn}>
          <View style={[styles.card, {maxHeight: 0.95 * size.height}, scrollable && styles.clipped]}>
            <ConditionalWrapper
              condition={scrollable}
              wrapper={content => (
                <ScrollView
                  {...scrollProps}
                  style={styles.scrollView}
                  bounces={false}
                  showsVerticalScrollIndicator={isAnyBrowser}
                >
                  {content}
                </ScrollView>
              )}
            >
              <FocusParent
                focusPriority={menuHasPreferredFocus ? 0 : 1}
                style={[
                  shared.container,
                  shared.content,
                  !scrollable && styles.shrinkable,
                  widthStyle,
                  !!lowerPart && styles.upperPart,
                  containerStyle,
                  childrenContainerStyle,
                ]}
              >
                {icon && (
                  <View style={styles.icon}>
                    <Icon type={icon} size={dimensions.icon.xxxLarge} color={styles.iconColor} />
                  </View>
                )}
                <PopupHeading {...props} />
                {children}
              </FocusParent>
            </ConditionalWrapper>
            {lowerPart}
          </View>
        </FocusParent>
      </ZelvoInteractiveController>
    </Modal>
  );
}
