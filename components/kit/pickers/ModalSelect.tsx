import {useState, type ReactNode} from 'react';
import type {LayoutChangeEvent, StyleProp, TextStyle, ViewStyle} from 'react-native';
import type {ButtonIcon} from '@/components/kit/buttons';
import type {IconType} from '@/components/kit/icons';
import {SwipedModal} from '@/components/kit/popups';
import type {TextType} from '@/components/kit/text';
import {doNothing} from '@/foundation/core/functions';
import {useScreenInfo} from '@/foundation/hooks';
import {ModalSelectSheet} from './ModalSelectSheet';

/** A sheet so low would leave no room to take hold of it. */
const smallestHeight = 330;
const closeThreshold = 50;

export interface SelectOption<Value> {
  key: string;
  value: Value;
  label?: string | undefined;
  style?: StyleProp<ViewStyle>;
  buttonIcon?: ButtonIcon | undefined;
  buttonTextType?: TextType | undefined;
  buttonTextStyle?: StyleProp<TextStyle>;
  loading?: boolean | undefined;
}

export interface ModalSelectProps<Value> {
  options: readonly SelectOption<Value>[];
  value?: Value | undefined;
  /** Counts while there is no `value`. */
  defaultValue?: Value | undefined;
  /** Hears of a choice; the select stays open until its owner hides it. */
  onChange?: ((value: Value) => void) | undefined;
  onClose?: ((value: Value | undefined) => void) | undefined;
  visible?: boolean | undefined;
  title?: string | undefined;
  titleStyle?: StyleProp<TextStyle>;
  /** Marks the current value. */
  selectedOptionIcon?: IconType | undefined;
  /** Before the label. */
  renderOptionIcon?: ((value: Value) => ReactNode) | undefined;
  /** Under the label. */
  renderButtonChild?: ((value: Value) => ReactNode) | undefined;
  bottomSection?: ReactNode;
  /** The list scrolls beyond. */
  maxRows?: number | undefined;
  /** Else that of the screen. */
  width?: number | undefined;
  loading?: boolean | undefined;
  fullscreen?: boolean | undefined;
  swipeable?: boolean | undefined;
  preventClosingOnBack?: boolean | undefined;
  contentBackgroundColor?: string | undefined;
  showsScrollIndicator?: boolean | undefined;
}

/** Lets the user pick one of a list of options. */
export function ModalSelect<Value>(props: ModalSelectProps<Value>) {
  const {defaultValue, value = defaultValue, onClose = doNothing, visible = true} = props;
  const {fullscreen = false, swipeable = true, preventClosingOnBack} = props;
  const {size} = useScreenInfo();
  const [height, setHeight] = useState<number | undefined>(undefined);
  const close = () => onClose(value);
  const measure = ({nativeEvent}: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);

  if (!visible) return null;
  const fillsScreen = fullscreen || (height !== undefined && height >= size.height);
  return (
    <SwipedModal
      height={height}
      flyAwayDistance={height ?? smallestHeight}
      closeGestureThreshold={closeThreshold}
      // Else a tap on the title would end the swiping.
      closeOnAnchorTap={false}
      onClose={close}
      preventClosingOnBack={preventClosingOnBack}
      focusEnterStrategy="byPriority"
      style={{paddingBottom: 0}}
      contentStyle={[
        props.width ? {width: props.width, alignSelf: 'center'} : {width: size.width},
        fillsScreen ? {height: size.height} : {maxHeight: Math.max(height ?? 0, smallestHeight)},
      ]}
    >
      {track => (
        <ModalSelectSheet
          {...props}
          value={value}
          track={swipeable ? track : undefined}
          onClose={close}
          onLayout={measure}
        />
      )}
    </SwipedModal>
  );
}
