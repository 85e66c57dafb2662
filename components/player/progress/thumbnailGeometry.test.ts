/*
 * Checks the scale and the shifts with a cell 160 wide in a frame of 200, hence the scale 1.25.
 */
import {expect, it} from 'vitest';
import {placeSheet} from './thumbnailGeometry';

it('brings one cell of the sheet into the frame', () => {
  // Downwards the shift is (1125 - 900) / 2 - 225 = -112.5, which Math.round takes up to -112.
  const cell = {url: '', x: 320, y: 180, width: 160, height: 90};
  expect(placeSheet(cell, {width: 1600, height: 900}, 200)).toEqual({
    frameHeight: 112.5,
    transform: [{translateX: -200}, {translateY: -112}, {scale: 1.25}],
  });
});
