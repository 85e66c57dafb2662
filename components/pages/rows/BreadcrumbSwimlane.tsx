/*
 * Draws a category's title as a swimlane header, with optional back and redeem actions in the
 * header and a button for each sub-category below. The props go to useBreadcrumbActions, which
 * yields the header actions, and to useSwimlaneRow, which gets two overrides for moving the focus
 * into the row. Whether items and actions exist decides the height, and that one number both
 * styles the row and goes out through onLoaded. The items reach the swimlane through a data
 * fetcher factory made from an array, after a comparison by label and slug.
 */
import {useCallback, useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {
  DataFetcherState,
  hasPlace,
  useDataFetcherFactoryFromArray,
  type HeaderAction,
} from '@/components/kit/data';
import {StandaloneSwimlane, type CreateAnimatedTile} from '@/components/kit/swimlanes';
import {AnimatedSwimlane} from '@/components/kit/swimlanes/animated/AnimatedSwimlane';
import {ButtonTile} from '@/components/kit/swimlanes/ButtonTile';
import {mediaTileMargin} from '@/components/kit/tiles';
import {useComparedMemo, useFunction} from '@/foundation/hooks';
import {useIsStackScreen} from '@/foundation/hooks/useIsStackScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {PostProcessors} from '@/i18n';
import {breadcrumbButtonWidth, defaultBreadcrumbsHeight} from '../data/rowHeights';
import type {VodCategory} from '../data/vodCategory';
import {BackButtonTile} from './breadcrumbs/BackButtonTile';
import {BreadcrumbButton, BreadcrumbPlaceholder} from './breadcrumbs/BreadcrumbButton';
import {menuTileFrameThickness} from './menu/useMenuTileStyling';
import type {RowProps} from './RowProps';
import {focusFirstTile, useSwimlaneRow} from './useSwimlaneRow';

const {animatedSwimlane, margins, screen} = dimensions;
/**
 * Defaults that the insets prop overrides side by side. A row without items ends up with a bottom
 * of 0 whatever the caller passes, because that value is spread last.
 */
const ownInsets = {left: screen.container.paddingHorizontal - mediaTileMargin, top: 0, bottom: 45};
/**
 * Shared, so that a missing list has the same identity in each render, which a fresh [] would not.
 */
const noItems: readonly VodCategory[] = [];

export interface BreadcrumbSwimlaneProps extends RowProps {
  /** The sub-categories. */
  items?: readonly VodCategory[] | undefined;
  title?: string | undefined;
  category?: VodCategory | undefined;
  onSubCategoryPress?: ((category: VodCategory) => void) | undefined;
  onBackPress?: (() => unknown) | undefined;
  backLabel?: string | undefined;
  shouldDisplayRedeemButton?: boolean | undefined;
  onRedeemButtonPress?: (() => void) | undefined;
  onFirstTileMount?: ((category: VodCategory) => void) | undefined;
  /** Outside of a stack: the row takes the focus and the keys itself. */
  standalone?: boolean | undefined;
}

/**
 * Works in two steps: the first call binds the action and the ref, and the function it returns
 * draws the tile for a given focus state. The tile may not take the focus itself; it is merely
 * drawn as focused, and a press comes in through the handle behind refHandler.
 */
const createHeaderTile: CreateAnimatedTile<HeaderAction> =
  ({data: {name, label, onPress}}, {refHandler}) =>
  focused => {
    const Tile = name === 'back' ? BackButtonTile : ButtonTile;
    return <Tile {...{label, onPress}} ref={refHandler} focusable={false} staticallyFocused={focused} />;
  };

const renderPlaceholder = (_row: number, focused: boolean) => <BreadcrumbPlaceholder focused={focused} />;

function useBreadcrumbActions({
  backLabel,
  shouldDisplayRedeemButton,
  ...props
}: BreadcrumbSwimlaneProps): HeaderAction[] {
  const {t} = useTranslation();
  const isPushed = useIsStackScreen();
  // The callback may return anything; void drops the result so that the action yields nothing.
  const goBack = useFunction(() => void props.onBackPress?.());
  const redeem = useFunction(() => props.onRedeemButtonPress?.());
  return useMemo(() => {
    const redeemLabel = t('voucherRedemption.titles.redeem', {postProcess: PostProcessors.ToUpperCase});
    // The order is the order in the header: back, then redeem. A pushed screen with the redeem
    // button gives two actions, and a screen with neither gives an empty array, which turns
    // hasActions off below. A missing backLabel gives way to the translated one.
    return [
      ...(isPushed ? [{name: 'back', label: backLabel || t('common.back'), onPress: goBack}] : []),
      ...(shouldDisplayRedeemButton ? [{name: 'redeem', label: redeemLabel, onPress: redeem}] : []),
    ];
  }, [isPushed, backLabel, shouldDisplayRedeemButton, goBack, redeem, t]);
}

/** The title of a category, the way back from it, and a button for each of its sub-categories. */
export const BreadcrumbSwimlane = (props: BreadcrumbSwimlaneProps) => {
  const {
    items = noItems,
    title = '',
    layout,
    insets,
    pending,
    standalone,
    onLoaded,
    onFirstTileMount,
  } = props;
  const actions = useBreadcrumbActions(props);
  const [hasItems, hasActions] = [items.length > 0, actions.length > 0];
  // Three cases: with items the full breadcrumb height, with actions alone just the header's
  // height, and with neither 0, so that the row takes no room even if it has a title.
  const height = hasItems ? defaultBreadcrumbsHeight : hasActions ? animatedSwimlane.headerDefaultHeight : 0;
  const row = useSwimlaneRow(props, {
    // Answers false when there is nothing to focus, without touching the swimlane.
    resetFocus: swimlane => (hasItems || hasActions) && focusFirstTile(swimlane),
    focusBreadcrumb: (swimlane, category) => {
      const slug = category?.slug?.slug;
      // For items with the slugs films and kids, a category with the slug kids gives 1: the row
      // scrolls there and answers true. An unknown slug gives -1 and false, with no scrolling. The
      // check for a slug matters, since an undefined one would equal that of the first item that
      // has none.
      const index = slug ? items.findIndex(item => item.slug?.slug === slug) : -1;
      if (index >= 0) swimlane.scrollToIndex(index, {overscroll: true});
      return index >= 0;
    },
  });
  // Screens hand over copies of the same list.
  const sameItems = useComparedMemo(
    () => items,
    [items.map(({label, slug}) => `${label} ${slug?.slug}`).join()],
  );
  // Takes the compared list and not items, so that a copy with the same labels and slugs does not
  // pass for new data.
  const dataFetcherFactory = useDataFetcherFactoryFromArray(sameItems);
  const onPress = useFunction((category: VodCategory) => props.onSubCategoryPress?.(category));
  // The first button gets the higher focus priority. Presses go through onPress, which reads the
  // category from the button and hands it to onSubCategoryPress.
  const createTile = useCallback<CreateAnimatedTile<VodCategory>>(
    ({data, index, onMount}, {refHandler}) =>
      focused => (
        <BreadcrumbButton
          {...{onPress, onMount}}
          ref={refHandler}
          category={data}
          text={data.label}
          staticallyFocused={focused}
          focusPriority={index === 0 ? 1 : 0}
          testID={`breadcrumb_button_${StringUtils.humanCaseToSnakeCase(data.label)}`}
        />
      ),
    [onPress],
  );
  // Has to stay below the hooks: React needs the same hook calls in each render, and pending may
  // change between two of them.
  if (pending) return null;

  // Both components take the same props here. The key below holds the title, so a new title mounts
  // a new swimlane instead of updating the old one.
  const Row = standalone ? StandaloneSwimlane : AnimatedSwimlane;
  return (
    <Row<VodCategory>
      key={`breadcrumbs${title}`}
      {...row}
      {...{dataFetcherFactory, createTile, createHeaderTile, onFirstTileMount}}
      style={[layout, {height}]}
      // The room under the buttons would squeeze a title that stands alone out of its row.
      insets={{...ownInsets, ...insets, ...(!hasItems && {bottom: 0})}}
      header={title}
      itemWidth={breadcrumbButtonWidth + 2 * menuTileFrameThickness}
      itemHeight={hasItems ? 90 + 2 * margins.xsmall : 0}
      fixedFocus={false}
      staticHeaderActions={actions}
      showHeaderActions={hasActions}
      headerActionsVisibilityThreshold={hasActions ? 0 : undefined}
      visibleIfEmpty={hasActions}
      placeholderComponent={renderPlaceholder}
      onDataFetcherStateChanged={state => {
        // A row that turns out to have no data reports itself too, again with false and its
        // height, so a row with nothing but a title or actions still counts as loaded.
        if (hasPlace(state) || state === DataFetcherState.NoData) onLoaded?.(false, height);
      }}
    />
  );
};
BreadcrumbSwimlane.displayName = 'BreadcrumbSwimlane';
