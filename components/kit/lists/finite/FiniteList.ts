import type {ReactNode} from 'react';
import {Log} from '@/foundation/core/log';
import {useEffectOnce} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {FiniteListGrosso} from './FiniteListGrosso';
import type {FiniteListProps} from './FiniteListProps';

const FiniteListPiccolo = () => {
  useEffectOnce(() => Log.error('FiniteList', 'Not implemented'));
  return null;
};

/** A list for the remote control; there is none for the finger. */
export const FiniteList: <Item>(props: FiniteListProps<Item>) => ReactNode = isMobile
  ? FiniteListPiccolo
  : FiniteListGrosso;
