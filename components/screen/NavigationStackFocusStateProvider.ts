/*
 * Reads the stack's focus through the hook and renders what the children function returns for it.
 */
import type {ReactNode} from 'react';
import {useIsStackFocused} from '@/components/kit/focus';

type Props = {debugName?: string | undefined; children: (isStackFocused: boolean) => ReactNode};

export const NavigationStackFocusStateProvider = ({debugName = '', children}: Props): ReactNode =>
  children(useIsStackFocused({debugName}));
