/*
 * Opens the look page at 1920 by 1080, with no user agent given.
 */
import {it} from 'vitest';
import {openLookPage} from './testing/openLookPage';

// The last argument allows two minutes.
it('the look fits a big screen', () => openLookPage({width: 1920, height: 1080}), 120_000);
