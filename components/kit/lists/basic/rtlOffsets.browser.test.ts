import {vi} from 'vitest';
import {testOffsets} from './testing/testOffsets';

vi.mock(import('@/foundation/platform'), async original => ({
  ...(await original()),
  ...(await import('@/components/kit/focus/testing/flagsOf')).flagsOf('phonebrowser'),
}));

testOffsets({third: -300, at500: -480, drawsAll: true});
