import {vi} from 'vitest';
import {testOffsets} from './testing/testOffsets';

vi.mock(import('@/foundation/platform/platformSetting'), () => ({platformSetting: 'phonebrowser'}));

testOffsets({third: -300, at500: -480, drawsAll: true});
