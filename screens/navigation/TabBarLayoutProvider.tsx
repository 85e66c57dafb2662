/*
 * Holds the tab bar's layout and shares it with its setter; the memoized value keeps consumers
 * from rendering again while the layout is unchanged.
 */
import {useMemo, useState, type ReactNode} from 'react';
import {TabBarContext} from '@/components/kit/contexts';
import {initialTabBarLayout} from '@/foundation/ui/constants';

export function TabBarLayoutProvider({children}: {children?: ReactNode}) {
  const [layout, onChange] = useState(initialTabBarLayout);
  return <TabBarContext value={useMemo(() => ({layout, onChange}), [layout])}>{children}</TabBarContext>;
}
