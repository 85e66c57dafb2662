import {it} from 'vitest';
import {openLookPage} from './openLookPage';

it(
  'shows the look on a phone',
  () =>
    openLookPage({
      name: 'phone',
      userAgent: 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/140 Mobile Safari/537.36',
      width: 390,
      height: 844,
    }),
  60_000,
);
