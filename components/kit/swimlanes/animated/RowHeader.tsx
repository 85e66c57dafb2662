import {memo, type ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import type {HeaderAction} from '@/components/kit/data';
import {Icon, type IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ButtonTile} from '../ButtonTile';
import type {CreateAnimatedTile} from '../tiles';
import {AnimatedSwimlaneTile, type PressableTile, type TileEvents} from './AnimatedSwimlaneTile';

const {animatedSwimlane, margins, opacity} = dimensions;
const {headerSize} = animatedSwimlane;

const stylesUpdater = new StylesUpdater(({input, swimlane, tile}) =>
  createStyles({
    row: {flexDirection: 'row', flexShrink: 1, alignItems: 'center'},
    icon: {marginVertical: 'auto', marginEnd: margins.large},
    title: {
      flexShrink: 1,
      color: swimlane.header,
      height: headerSize.height,
      // On one line with the buttons beside it.
      lineHeight: headerSize.height,
      marginVertical: headerSize.verticalMargin,
    },
    placeholder: {
      opacity: opacity.xxlow,
      backgroundColor: tile.poster.placeholder.background,
      height: headerSize.height,
      marginVertical: headerSize.verticalMargin,
      borderRadius: headerSize.height / 2,
    },
    actions: {
      flexDirection: 'row',
      alignItems: 'center',
      marginStart: isBigScreen ? margins.xLarge : margins.xxxLarge,
    },
    action: {
      marginEnd: margins.medium,
      ...(isBigScreen && {
        backgroundColor: transparent(input.placeholder.unfocused, opacity.xxlow),
        borderRadius: dimensions.tile.borderRadius,
        // The button is higher than its tile.
        overflow: 'hidden',
      }),
    },
  }),
);

/** A text, or what draws the header of the row with this number. */
export type Header = string | ((row: number) => ReactNode) | undefined;

const createButtonTile: CreateAnimatedTile<HeaderAction> =
  ({data, onFocus}, {refHandler}) =>
  focused => (
    <ButtonTile
      ref={refHandler}
      label={data.label}
      onPress={data.onPress}
      onFocus={onFocus}
      staticallyFocused={focused}
    />
  );

const renderPlainPlaceholder = (style: StyleProp<ViewStyle>) => <View style={style} />;

interface Props {
  row: number;
  header: Header;
  icon: IconType | undefined;
  marginStart: number;
  /** Nothing is known of the row yet. */
  isLoading: boolean;
  placeholderWidth: number;
  renderPlaceholder: ((style: StyleProp<ViewStyle>) => ReactNode) | undefined;
  /** None are drawn while they are not offered. */
  actions: readonly HeaderAction[];
  /** Of the actions; -1 when none of them has the row's focus. */
  focusedIndex: number;
  createHeaderTile: CreateAnimatedTile<HeaderAction> | undefined;
  events: TileEvents<HeaderAction>;
  pressableRef: PressableTile;
}

/** The title of a row and what else it offers there; drawn again only when something of it changes. */
export const RowHeader = memo(function RowHeader({
  row,
  header,
  icon,
  marginStart,
  isLoading,
  placeholderWidth,
  renderPlaceholder = renderPlainPlaceholder,
  actions,
  focusedIndex,
  createHeaderTile = createButtonTile,
  events,
  pressableRef,
}: Props) {
  const styles = useStyles(stylesUpdater);
  if (!header) return null;
  if (isLoading)
    return (
      <View style={{marginStart}}>{renderPlaceholder([styles.placeholder, {width: placeholderWidth}])}</View>
    );

  // However long the title, nothing stands closer to the end of the screen than to its start.
  const end = {paddingEnd: marginStart};
  const title =
    typeof header === 'function' ? (
      header(row)
    ) : (
      <View style={[styles.row, {marginStart}, actions.length === 0 && end]}>
        {icon && (
          <View style={styles.icon}>
            <Icon type={icon} size={headerSize.icon} />
          </View>
        )}
        <ZelvoText textType={TextType.SwimlaneTitle} numberOfLines={1} upperCase style={styles.title}>
          {header}
        </ZelvoText>
      </View>
    );
  if (actions.length === 0) return title;
  return (
    <View style={[styles.row, end]}>
      {title}
      <View style={styles.actions}>
        {actions.map((action, index) => (
          <View key={action.name} style={styles.action}>
            <AnimatedSwimlaneTile
              index={index}
              row={row}
              data={action}
              focused={!isDesktopBrowser && index === focusedIndex}
              selected={false}
              createTile={createHeaderTile}
              events={events}
              pressableRef={pressableRef}
            />
          </View>
        ))}
      </View>
    </View>
  );
});
RowHeader.displayName = 'RowHeader';
