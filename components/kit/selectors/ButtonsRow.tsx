/*
 * Lays out buttons from a list of descriptions, either as a grid of fixed width, when columns and
 * a button width are given, or as a row that wraps. Without columns, an owner that passes
 * onButtonsReady also gets buttons of one common width. For this they are first drawn at their
 * natural width, and their layout events fill a map that outlives the render. Once each button has
 * an entry, a state change draws them again at the width of the widest.
 */
import {useRef, useState, type ReactNode} from 'react';
import {View, type LayoutChangeEvent, type StyleProp, type ViewStyle} from 'react-native';
import {
  ZelvoButton,
  ZelvoButtonTheme,
  type ButtonSize,
  type ZelvoButtonProps,
} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {useLazyValue} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {buttons, popup} = dimensions;

const styles = createStyles({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignSelf: 'center'},
  centered: {justifyContent: 'center'},
});

export interface RowButton extends ZelvoButtonProps {
  key?: string | undefined;
}

interface Props {
  data: readonly RowButton[];
  /** Of each button in fixed columns, else the least. */
  buttonWidth?: number | undefined;
  buttonMaxWidth?: number | undefined;
  buttonHeight?: number | undefined;
  columns?: number | undefined;
  /** Between fixed columns, and between their rows. */
  xMargin?: number | undefined;
  yMargin?: number | undefined;
  centerFirstRow?: boolean | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  buttonTheme?: ZelvoButtonTheme | undefined;
  buttonSize?: ButtonSize | undefined;
  /** All buttons have been measured, and are as wide as the widest from now on. */
  onButtonsReady?: ((ready: true) => void) | undefined;
  children?: ReactNode;
}

/**
 * The text is part of the ID, so that a changed text counts as a button not measured yet. A button
 * without a key is known by its index.
 */
const getID = ({key, text}: RowButton, index: number) => `${key ?? index} ${text ?? ''}`;

/** Finds the width that holds the text of each button. A new text or button is measured as well. */
function useCommonWidth(ids: readonly string[], onReady: Props['onButtonsReady']) {
  const widths = useLazyValue(() => new Map<string, number>());
  // Stands for the whole set of buttons. As soon as a text or a button changes, it differs from
  // `measured`, and the same render already drops the common width so that natural widths can be
  // measured again.
  const state = ids.join('\n');
  const [measured, setMeasured] = useState<string | undefined>(undefined);
  const isMeasured = measured === state;
  const isReported = useRef(false);

  const measure = (id: string, event: LayoutChangeEvent) => {
    // Once the common width is applied, layout events report that width. Storing it would make the
    // buttons grow: with a border of 2, a widest of 100 is drawn at 104, which would then lead to
    // 108.
    if (!isMeasured) widths.set(id, event.nativeEvent.layout.width);
    if (!ids.every(known => widths.has(known))) return;
    setMeasured(state);
    // The owner is told once in the life of the component, even if later texts are measured anew.
    if (isReported.current) return;
    isReported.current = true;
    onReady?.(true);
  };
  const widest = Math.max(...ids.map(id => widths.get(id) ?? 0));
  // Without onReady nothing is measured, and the common width stays undefined.
  return {
    measure: onReady && measure,
    commonWidth: isMeasured ? widest + 2 * buttons.selectedBorderWidth : undefined,
  };
}

/** Buttons side by side and, where they do not fit, in further rows. */
export function ButtonsRow({
  data,
  buttonWidth,
  buttonMaxWidth,
  buttonHeight = popup.button.height,
  columns,
  xMargin = 0,
  yMargin = 0,
  centerFirstRow = false,
  containerStyle,
  buttonStyle,
  buttonTheme = ZelvoButtonTheme.Primary,
  buttonSize,
  onButtonsReady,
  children,
}: Props) {
  const {measure, commonWidth} = useCommonWidth(data.map(getID), onButtonsReady);
  const isGrid = Boolean(columns && buttonWidth);
  // Applies only while a single row is not full, such as 2 buttons in 3 columns.
  const isFirstRowCentered = centerFirstRow && columns !== undefined && data.length < columns;
  // Margins count between columns only: 3 columns of 100 with a margin of 10 make 320. The exact
  // width is what makes the buttons wrap after the last column.
  const rowWidth = columns &&
    buttonWidth && {width: buttonWidth * columns + xMargin * Math.max(0, columns - 1)};

  return (
    <View
      style={[
        styles.row,
        rowWidth || undefined,
        (isFirstRowCentered || (!isGrid && isBigScreen)) && styles.centered,
        containerStyle,
      ]}
    >
      {data.map((description, index) => {
        // `style` and `onLayout` are taken out because the rest is spread over the defaults: a
        // description may replace the theme or the size, but its style has to be merged and its
        // layout handler called beside the measuring.
        const {key: givenKey, style, onLayout, ...button} = description;
        const key = givenKey ?? String(index);
        const id = getID(description, index);
        return (
          <ZelvoButton
            key={key}
            theme={buttonTheme}
            size={buttonSize}
            debugName={`ButtonsRow #${index} key=${key}`}
            {...button}
            onLayout={event => {
              onLayout?.(event);
              measure?.(id, event);
            }}
            style={[
              {
                height: buttonHeight,
                minWidth: buttonWidth,
                maxWidth: buttonMaxWidth,
                width: columns ? buttonWidth : commonWidth,
              },
              columns !== undefined && {
                marginStart: index % columns === 0 ? 0 : xMargin,
                marginTop: index < columns ? 0 : yMargin,
              },
              buttonStyle,
              style,
            ]}
          />
        );
      })}
      {children}
    </View>
  );
}
