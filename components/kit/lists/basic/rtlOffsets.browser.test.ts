import '@/testing/platforms/phonebrowser';
import {testOffsets} from './testing/testOffsets';

testOffsets({third: -300, at500: -480, drawsAll: true});
