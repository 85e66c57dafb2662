import {useImperativeHandle, type Ref} from 'react';
import {View} from 'react-native';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {BreadcrumbSwimlane, type BreadcrumbSwimlaneProps} from '@/components/pages/rows/BreadcrumbSwimlane';
import {
  VodScreenQueryParameters,
  type VodScreenQueryParametersProps,
} from '@/components/pages/rows/VodScreenQueryParameters';
import {useIsStackScreen} from '@/foundation/hooks/useIsStackScreen';
import {dimensions} from '@/foundation/ui/dimensions';

export enum VodGridFocusPriority {
  Grid = 1,
  GridHeader = 2,
}

export interface VodGridHeaderHandle {
  /** Answers whether anything in the header can have the focus. */
  resetFocus: () => boolean;
}

interface VodGridHeaderProps {
  ref: Ref<VodGridHeaderHandle>;
  breadcrumbs: BreadcrumbSwimlaneProps;
  queryParameters: VodScreenQueryParametersProps;
  onFocusEnter: () => void;
  onHeightChanged: (height: number) => void;
}

const styles = createStyles({controls: {paddingVertical: dimensions.margins.xsmall}});

/** The title, the way back and the sub-categories, over the order and the filter of a grid. */
export function VodGridHeader({ref, breadcrumbs, queryParameters, ...props}: VodGridHeaderProps) {
  const {category} = breadcrumbs;
  const {shouldDisplayQueryParameters, shouldDisplaySortOptions, isSeenFilterAvailable} = queryParameters;
  const hasBreadcrumbs = useIsStackScreen() || Boolean(category?.children.length);
  const hasControls = shouldDisplayQueryParameters && (shouldDisplaySortOptions || isSeenFilterAvailable);
  const [onReady, focus] = useFocusParent();
  useImperativeHandle(ref, () => ({
    resetFocus: () => {
      if (hasBreadcrumbs || hasControls) focus({enterStrategy: 'topLeft'});
      return hasBreadcrumbs || hasControls;
    },
  }));

  return (
    <FocusParent
      debugName="VodGridHeader"
      focusPriority={VodGridFocusPriority.GridHeader}
      onReady={onReady}
      onFocusEnter={props.onFocusEnter}
      onLayout={({nativeEvent}) => props.onHeightChanged(nativeEvent.layout.height)}
    >
      <BreadcrumbSwimlane {...breadcrumbs} standalone title={category?.label} items={category?.children} />
      {hasControls && (
        <View style={styles.controls}>
          <VodScreenQueryParameters {...queryParameters} />
        </View>
      )}
    </FocusParent>
  );
}
