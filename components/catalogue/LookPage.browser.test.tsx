import {it} from 'vitest';
import {openLookPage} from './openLookPage';

it('shows the look on a big screen', () => openLookPage({name: 'big', width: 1920, height: 1080}), 60_000);
