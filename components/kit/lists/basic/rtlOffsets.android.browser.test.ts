import {vi} from 'vitest';
import {testOffsets} from './testing/testOffsets';

vi.mock(import('@/foundation/platform'), async original => ({...(await original()), isAndroid: true}));

testOffsets({third: 700, at500: 480, drawsAll: true});
