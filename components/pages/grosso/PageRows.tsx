/*
 * Draws the rows of a page in a vertical stack and ties both together by row index. The stack asks
 * renderRow for a row; once mounted, the row leaves its handle in a map, through which the stack's
 * key presses reach it. In the other direction rows report that they have loaded, and the gate
 * collects the reports of the leading ones, from which each row's pending state is worked out. The
 * descriptions give the stack ids and first heights, and a new list of them makes it start over.
 */
import {useCallback, useImperativeHandle, useRef, type ComponentProps} from 'react';
import {getPromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import {useGetPromotionalBannerSize} from '@/components/banners/usePromotionalBannerSize';
import {useSwimlaneAutoRefresh} from '@/components/kit/data/autoRefresh/useSwimlaneAutoRefresh';
import {AnimatedVerticalStack} from '@/components/kit/lists/verticalStack/AnimatedVerticalStack';
import type {
  StackRowProps,
  VerticalStackHandle,
  VerticalStackRow,
} from '@/components/kit/lists/verticalStack/VerticalStackProps';
import {Log} from '@/foundation/core/log';
import type {ContentQueryFlags} from '@/foundation/domain';
import {useComparedMemo, useFunction, useLazyValue, useSynchronizedState} from '@/foundation/hooks';
import type {Menu} from '@/mw/cms/model/Menu';
import {isPromotionalBanner} from '../data/componentKinds';
import type {RowHandle} from '../rows/RowProps';
import type {UXMComponentStackProps} from '../UXMComponentStackProps';
import {
  describeRows,
  getGapBelowBanner,
  isBreadcrumbs,
  isLeadingRow,
  isPending,
  type PageRow,
} from './rowList';
import {UXMComponentStackRow} from './UXMComponentStackRow';

/**
 * The answer for a row that has no handle, such as one that is not mounted.
 */
const stays = {shouldStay: false};

interface Props extends UXMComponentStackProps {
  tag: string;
  rows: readonly PageRow[];
  contentQueryFlags: ContentQueryFlags | undefined;
}

type HeldRowProps = Omit<ComponentProps<typeof UXMComponentStackRow>, 'ref'> & {
  index: number;
  onHandle: (index: number, handle: RowHandle | null) => void;
  onRowLoaded: (row: PageRow, empty: boolean) => void;
};

/** Binds the callbacks of one row, so that its props stay the same. */
const HeldRow = ({onHandle, onRowLoaded, ...row}: HeldRowProps) => {
  const {index} = row;
  // React calls a ref with null and then again with the handle whenever the function changes, so a
  // new one per render would keep clearing the map entry.
  const ref = useCallback((handle: RowHandle | null) => onHandle(index, handle), [onHandle, index]);
  const onLoaded = useFunction((empty: boolean, height?: number) => {
    onRowLoaded(row.component, empty);
    row.onLoaded?.(empty, height);
  });
  return <UXMComponentStackRow {...row} {...{ref, onLoaded}} />;
};

/** Whether each of the leading rows that have reported was empty, by its type. */
function useLoadingGate({rows, onPromotionalBannersReady}: Props) {
  const [{state: loaded, getStateSync}, setLoaded] = useSynchronizedState<ReadonlyMap<string, boolean>>(
    new Map(),
  );
  const onRowLoaded = useFunction((row: PageRow, empty: boolean) => {
    if (!isLeadingRow(row)) return;
    // Built on the synchronous state, not on `loaded`, so that two reports before one render both
    // count. The map is copied because a change in place would leave the state identical.
    const reports = new Map(getStateSync()).set(row.type, empty);
    setLoaded(reports);
    // Undefined marks a type that has not reported. With a hero that has content and a dynamic
    // banner still loading this is [false, undefined] and nothing happens; once the second reports
    // itself empty, [false, true] makes the banners ready. If all are empty, the callback is not
    // called.
    const banners = rows.filter(isPromotionalBanner).map(({type}) => reports.get(type));
    if (isPromotionalBanner(row) && !banners.includes(undefined) && banners.includes(false))
      onPromotionalBannersReady?.();
  });
  return {loaded, onRowLoaded};
}

function useRowDescriptions({rows, promotionalBannerProps}: Props): VerticalStackRow[] {
  const {getComponentHeight} = useGetPromotionalBannerSize();
  const described = describeRows(rows, banner => {
    const mode = getPromotionalBannerMode(promotionalBannerProps?.defaultMode, banner);
    // describeRows raises this to 1, so the row is still drawn and can report.
    if (!mode) return 0;
    const gap = getGapBelowBanner(mode);
    // A height of 500 with a bottom inset of 60 and a gap of 20 gives 460.
    return getComponentHeight(mode, true, 0, 0) - (promotionalBannerProps?.insets?.bottom ?? 0) + gap;
  });
  // A new list makes all rows load again.
  return useComparedMemo(() => described, [JSON.stringify(described)]);
}

/** The rows of one page in the vertical stack: it hands them the keys, and decides about Back. */
export const PageRows = (props: Props) => {
  const {ref, tag, rows, contentQueryFlags, rowInsets: insets, promotionalBannerProps} = props;
  const {previewPlaybackSupported, previewPlaybackOwners, onVisibleComponentsChange} = props;
  const stack = useRef<VerticalStackHandle>(null);
  const handles = useLazyValue(() => new Map<number, RowHandle | null>());
  const onHandle = useFunction((index: number, handle: RowHandle | null) => void handles.set(index, handle));
  const onMenuPress = useFunction((menu: Menu) => props.onMenuPress?.(menu));
  const {loaded, onRowLoaded} = useLoadingGate(props);
  const descriptions = useRowDescriptions(props);
  const {setFocusedSwimlane, setHoveredSwimlaneIndex} = useSwimlaneAutoRefresh(
    tag,
    useComparedMemo(() => rows, [descriptions]),
  );

  const renderRow = useCallback(
    (row: StackRowProps) => {
      const component = rows[row.index];
      return (
        component && (
          <HeldRow
            {...row}
            {...{
              component,
              contentQueryFlags,
              insets,
              promotionalBannerProps,
              previewPlaybackSupported,
              previewPlaybackOwners,
            }}
            {...{onMenuPress, onHandle, onRowLoaded}}
            debugName={descriptions[row.index]?.id ?? ''}
            pending={isPending(component, rows, loaded)}
          />
        )
      );
    },
    [
      rows,
      descriptions,
      loaded,
      contentQueryFlags,
      insets,
      promotionalBannerProps,
      previewPlaybackSupported,
      previewPlaybackOwners,
      onMenuPress,
      onHandle,
      onRowLoaded,
    ],
  );

  const findLoaded = (fits: (row: PageRow) => boolean) =>
    rows.findIndex((row, index) => fits(row) && stack.current?.isRowLoaded(index));
  // Prefers loaded breadcrumbs, then the first loaded row that is not a leading one, then row 0.
  // For a hero, breadcrumbs and a swimlane, all loaded, that is 1; while the breadcrumbs are still
  // loading it is 2.
  const findResetTarget = () =>
    [findLoaded(isBreadcrumbs), findLoaded(row => !isLeadingRow(row))].find(index => index >= 0) ?? 0;
  const resetFocus = () => {
    const target = findResetTarget();
    handles.get(target)?.resetFocus();
    stack.current?.scrollToIndex(target);
  };
  useImperativeHandle(ref, () => ({
    resetFocus,
    focusBreadcrumb: category => {
      const index = rows.findIndex(isBreadcrumbs);
      handles.get(index)?.focusBreadcrumb(category);
      stack.current?.scrollToIndex(index);
    },
  }));

  const onBack = (index: number) => {
    Log.info('UXMComponentStack', 'onBack');
    const row = rows[index];
    if (!row) return false;
    // Back is passed on from a leading row or from the reset target; from another row it first
    // returns to that target. In [HeroBanner, Swimlane, Swimlane], all loaded, Back on 2 moves to
    // 1, and Back on 1 goes to the screen.
    if (isLeadingRow(row) || index === findResetTarget()) return props.onBack?.();
    resetFocus();
    return true;
  };

  // The props come first so that what follows replaces the same names in them, such as rows and
  // onFocusChange.
  return (
    <AnimatedVerticalStack
      {...props}
      {...{renderRow, onBack}}
      ref={stack}
      rows={descriptions}
      onPressOK={index => handles.get(index)?.onPress()}
      onNavigateLeft={index => handles.get(index)?.onNavigateLeft()}
      onNavigateRight={index => handles.get(index)?.onNavigateRight()}
      onNavigateUp={index => handles.get(index)?.onNavigateUp() ?? stays}
      onNavigateDown={index => handles.get(index)?.onNavigateDown() ?? stays}
      onHoverChange={setHoveredSwimlaneIndex}
      onFocusChange={(visibleIndex, focusedElementIndex, focusedRowIndex, media) => {
        setFocusedSwimlane({focusedRowIndex, focusedElementIndex});
        props.onFocusChange?.(visibleIndex, focusedElementIndex, media);
      }}
      onVisibleRowsChange={
        onVisibleComponentsChange &&
        (indexes => onVisibleComponentsChange(indexes.flatMap(index => rows[index] ?? [])))
      }
    />
  );
};
