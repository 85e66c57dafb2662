import {expect, it} from 'vitest';
import {getLogoStyle} from './channelIconSizes';

it.each([
  [0, 0.75, undefined],
  [2, 0.75, {width: '75%', height: '37.5%'}],
  [1, 0.75, {width: '75%', height: '75%'}],
  [0.5, 1, {width: '50%', height: '100%'}],
])('a logo of shape %s takes its part of %s', (aspectRatio, share, style) =>
  expect(getLogoStyle(aspectRatio, share)).toEqual(style),
);
