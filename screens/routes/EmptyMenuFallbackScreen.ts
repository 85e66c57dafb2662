import {useEffect} from 'react';
import {Log} from '@/foundation/core/log';

export function EmptyMenuFallbackScreen() {
  useEffect(() => Log.error('EmptyMenuFallbackScreen', 'Empty menu, no screen to render.'), []);
  return null;
}

export default EmptyMenuFallbackScreen;
