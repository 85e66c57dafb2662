import {beforeEach, describe, expect, it, vi} from 'vitest';
import type {dimensions as Dimensions} from '.';

// The sizes need nothing of the toolkit, and each device loads them anew.
vi.mock('react-native', () => ({}));

const flags = {isBigScreen: false, isDesktopBrowser: false, isNonMobileWeb: false, isTablet: false};
let dimensions: typeof Dimensions;

const load = async (device: Partial<typeof flags>) => {
  vi.resetModules();
  vi.doMock('@/foundation/platform', () => ({...flags, ...device}));
  ({dimensions} = await import('.'));
};

const expectRising = (sizes: object) => {
  const values: number[] = Object.values(sizes);
  expect(values).toEqual([...values].sort((a, b) => a - b));
  expect(new Set(values).size).toBe(values.length);
};

describe.each([
  ['big screens', {isBigScreen: true}],
  ['tablets', {isTablet: true}],
  ['phones', {}],
])('on %s', (_name, device) => {
  beforeEach(() => load(device));

  it('sizes rise with their names', () => {
    const {player: _player, ...icons} = dimensions.icon;
    for (const scale of [dimensions.margins, icons, dimensions.opacity]) expectRising(scale);
  });

  it('pictures keep their shape', () => {
    const {tile, pictures, reelTile} = dimensions;
    const {poster} = tile;
    expect(poster).toEqual({width: tile.width, height: Math.floor((tile.width * 9) / 16)});
    expect(tile.vertical.poster.width / tile.vertical.poster.height).toBeCloseTo(2 / 3, 2);
    expect(reelTile.vertical.poster.width / reelTile.vertical.poster.height).toBeCloseTo(9 / 16, 2);
    expect(pictures.seriesTile.width / pictures.seriesTile.height).toBeCloseTo(16 / 9, 1);
    expect(dimensions.videoSize(480)).toEqual({width: 480, height: 270});
  });

  it('rows hold their tiles and boxes their contents', () => {
    const {animatedSwimlane, buttons, icon, inputs, slider, swimlane, tile} = dimensions;
    const {height, verticalMargin} = animatedSwimlane.headerSize;
    expect(animatedSwimlane.headerDefaultHeight).toBe(height + 2 * verticalMargin);
    expect(swimlane.itemWidth).toBeGreaterThanOrEqual(tile.width + tile.marginHorizontal);
    expect(swimlane.itemHeight).toBeGreaterThanOrEqual(tile.height);
    expect(inputs.statusIcon.size).toBeGreaterThanOrEqual(icon.xxsmall);
    expect(inputs.statusIcon.padding).toBeGreaterThanOrEqual(inputs.padding);
    expect(buttons.large).toBeGreaterThanOrEqual(buttons.standard);
    expect(slider.height % 2).toBe(0);
  });
});

it('big-screen boxes hold what is put into them', async () => {
  await load({isBigScreen: true});
  const {icon, mainMenu, margins, mediaTile, menuTile, playerMediaDetails, popup, swimlane, tile} =
    dimensions;
  expect(popup.width).toBeGreaterThanOrEqual(5 * (120 + margins.large) + 2 * popup.padding);
  expect(playerMediaDetails.smallContainerHeight).toBeGreaterThanOrEqual(44 + swimlane.itemHeight);
  expect(mainMenu.height).toBeGreaterThanOrEqual(icon.large + 10);
  expect(mainMenu.marginHorizontal).toBe(dimensions.screen.container.paddingHorizontal);
  expect(mediaTile.frameThickness).toBe(tile.borderWidth + tile.borderPadding);
  expect(tile.height - 34 - mediaTile.frameThickness - tile.poster.height).toBeGreaterThanOrEqual(70);
  expect(menuTile.tileHeight).toBe(
    menuTile.circleTileWidth + 2 * (menuTile.borderWidth + menuTile.borderPadding),
  );
});
