/*
 * Opens the look page at 390 by 844 under a mobile user agent.
 */
import {it} from 'vitest';
import {openLookPage} from './testing/openLookPage';

const userAgent = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/140 Mobile Safari/537.36';

it('the look fits a phone', () => openLookPage({userAgent, width: 390, height: 844}), 120_000);
