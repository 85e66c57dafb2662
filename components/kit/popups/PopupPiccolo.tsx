/*
 * Builds the popup as a sheet that a finger can pull down. The sheet is laid out first, and its
 * measured height then goes to SwipedModal, which returns the position and the gesture handlers
 * for the sheet to use. Icon, heading, children, footer and buttons share one ScrollView, so here
 * the buttons scroll with the content.
 */
import {useState} from 'react';
import {ScrollView, View, type LayoutChangeEvent} from 'react-native';
import {ZelvoAnimated} from '@/components/kit/animation';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {swipeAreaStyle} from '@/components/kit/gestures';
import {Icon} from '@/components/kit/icons';
import {GradientFill, Separator} from '@/components/kit/images';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useScreenInfo} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ModalCloseBar} from './ModalCloseBar';
import {popupContentStylesUpdater, popupGradientUpdater} from './popupContentStyles';
import {PopupHeading} from './PopupHeading';
import type {PopupProps} from './PopupProps';
import {SwipedModal} from './SwipedModal';
import {usePopupButtons, usePopupEnd} from './usePopupButtons';

const {icon: iconSizes, margins, popup: sizes} = dimensions;

const stylesUpdater = new StylesUpdater(({defaultColors, popup}) =>
  createStyles({
    sheet: {overflow: 'hidden'},
    scrollView: {width: '100%'},
    scrolled: {paddingBottom: sizes.padding},
    icon: {alignSelf: 'center', margin: margins.medium},
    buttons: {alignItems: 'center', justifyContent: 'center'},
    column: {flexDirection: 'column'},
    row: {flexDirection: 'row', flexWrap: 'wrap'},
    separator: {
      alignSelf: 'center',
      marginVertical: margins.medium,
      backgroundColor: popup.buttonSeparator,
    },
    iconColor: defaultColors.icon,
  }),
);

/** The buttons side by side, or one above the other where they do not fit. */
function Menu(props: PopupProps) {
  const {actions, actionsSeparator, menuStyle} = props;
  const {notHighlightedActionTheme = ZelvoButtonTheme.Secondary} = props;
  const shared = useStyles(popupContentStylesUpdater);
  const styles = useStyles(stylesUpdater);
  // Needs both conditions: a tablet held upright still gets a row, and so does a phone on its
  // side.
  const isColumn = useScreenInfo().orientation.isPortrait && isPhone;
  const buttons = usePopupButtons(props);
  // Stands after the hooks so that their order stays the same if actions changes between a list
  // and a function. A function's result is drawn as it is, without separator or menu styles.
  if (typeof actions === 'function') return actions();
  if (buttons.length === 0) return null;
  return (
    <View style={[shared.menu, shared.menuCentered, menuStyle]}>
      {actionsSeparator && (
        <Separator horizontal style={[styles.separator, {width: isColumn ? sizes.button.width : '100%'}]} />
      )}
      <View style={[styles.buttons, isColumn ? styles.column : styles.row]}>
        {buttons.map(({key, highlighted, ...button}) => (
          <ZelvoButton
            key={key}
            {...button}
            size={ButtonSize.L}
            theme={highlighted ? ZelvoButtonTheme.Quinary : notHighlightedActionTheme}
          />
        ))}
      </View>
    </View>
  );
}

/** A sheet at the bottom of a phone or tablet. */
export function PopupPiccolo(props: PopupProps) {
  const {size} = useScreenInfo();
  const {width = size.width, layerPriority, icon, children, footer} = props;
  const {containerStyle, childrenContainerStyle, contentStyle, scrollViewRef} = props;
  const {scrollable = false, fullScreen = false, onLayout} = props;
  const shared = useStyles(popupContentStylesUpdater);
  const styles = useStyles(stylesUpdater);
  const gradient = useStyles(popupGradientUpdater);
  // Undefined until the first layout. Till then the swipe has no distance or threshold, and
  // scrolling depends on scrollable alone.
  const [height, setHeight] = useState<number | undefined>(undefined);
  // Swipe, tap on the bar, click away and Back all share this one handler, which is built around
  // onModalClose since none of them chooses a button.
  const close = usePopupEnd(props)(props.onModalClose);
  // Takes the place of the caller's onLayout on the sheet and therefore has to pass the event on.
  // Moving the sheet does not call it, as a transform leaves the layout alone.
  const measure = (event: LayoutChangeEvent) => {
    setHeight(event.nativeEvent.layout.height);
    onLayout?.(event);
  };

  // A sheet 600 high has to be pulled past a threshold of 300 to close. On a screen 800 high it
  // scrolls only if scrollable is set, but one that reaches 800 scrolls in any case, or its end
  // would be out of reach. The gesture handlers sit on the bar alone, so that dragging the content
  // is left to the ScrollView. The transform comes last in the style, where containerStyle cannot
  // replace it and detach the sheet from the finger.
  return (
    <SwipedModal
      closeOnAnchorTap
      height={height}
      flyAwayDistance={height}
      closeGestureThreshold={height && height / 2}
      disabled={!props.onClose && !props.onModalClose}
      onClose={close}
      contentStyle={{width}}
      layerPriority={layerPriority}
    >
      {({positionDelta, panResponder}) => (
        <ZelvoAnimated.View
          onLayout={measure}
          style={[
            shared.container,
            styles.sheet,
            {width, maxHeight: size.height},
            fullScreen && {height: size.height},
            containerStyle,
            {transform: [{translateY: positionDelta}]},
          ]}
        >
          <GradientFill colors={gradient} />
          <View {...panResponder} style={swipeAreaStyle}>
            <ModalCloseBar />
          </View>
          <ScrollView
            ref={scrollViewRef}
            bounces={false}
            showsVerticalScrollIndicator={false}
            scrollEnabled={scrollable || (height !== undefined && height >= size.height)}
            style={styles.scrollView}
            contentContainerStyle={styles.scrolled}
          >
            <View style={[shared.content, contentStyle]}>
              {icon && (
                <View style={styles.icon}>
                  <Icon
                    type={icon}
                    size={isPhone ? iconSizes.xlarge : iconSizes.xxLarge}
                    color={styles.iconColor}
                  />
                </View>
              )}
              <PopupHeading {...props} />
              <View style={childrenContainerStyle}>{children}</View>
              {footer}
              <Menu {...props} />
            </View>
          </ScrollView>
        </ZelvoAnimated.View>
      )}
    </SwipedModal>
  );
}
