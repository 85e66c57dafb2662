import type {Ref} from 'react';
import type {StackRowProps} from '@/components/kit/lists/verticalStack/VerticalStackProps';
import type {Insets} from '@/components/kit/swimlanes';
import type {Component} from '@/mw/cms/model/Component';
import type {VodCategory} from '../data/vodCategory';

/** Through it the stack, which has the keys, drives a row. */
export interface RowHandle {
  onPress: () => void;
  onNavigateLeft: () => void;
  onNavigateRight: () => void;
  onNavigateUp: () => {shouldStay: boolean};
  onNavigateDown: () => {shouldStay: boolean};
  /** Both answer whether the focus has moved. */
  resetFocus: () => boolean;
  focusBreadcrumb: (category: VodCategory | undefined) => boolean;
}

type Optional<Props> = {[Key in keyof Props]?: Props[Key] | undefined};

/** What every big-screen row of a page takes. */
export interface RowProps extends Optional<StackRowProps> {
  ref?: Ref<RowHandle> | undefined;
  /** Held back: nothing is fetched. */
  pending?: boolean | undefined;
  insets?: Insets | undefined;
}

export interface ComponentRowProps extends RowProps {
  component: Component;
}
