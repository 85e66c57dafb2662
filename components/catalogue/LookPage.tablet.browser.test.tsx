import {it} from 'vitest';
import {openLookPage} from './openLookPage';

it(
  'shows the look on a tablet',
  () =>
    openLookPage({
      name: 'tablet',
      userAgent: 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/140 Safari/537.36',
      width: 1024,
      height: 768,
    }),
  60_000,
);
