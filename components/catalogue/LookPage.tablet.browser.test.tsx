/*
 * Opens the look page at 1024 by 768 under a tablet's user agent.
 */
import {it} from 'vitest';
import {openLookPage} from './testing/openLookPage';

/**
 * Unlike a phone's, this one lacks the word Mobile.
 */
const userAgent = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Chrome/140 Safari/537.36';

it('the look fits a tablet', () => openLookPage({userAgent, width: 1024, height: 768}), 120_000);
