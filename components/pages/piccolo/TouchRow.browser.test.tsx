/*
 * Checks in a phone browser setup that a reel row without a filter still reports its state, as the
 * batches of a page count reports before they call it ready.
 */
import '@/testing/platforms/phonebrowser';
import {expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {DataFetcherState} from '@/components/kit/data';
import {MetaEventsEmitter} from '@/components/kit/data/MetaEventsEmitter';
import {defaultSwimlaneInsets} from '@/components/kit/swimlanes/swimlaneSizes';
import {show} from '@/components/login/testing/dialogs';
import {doNothing} from '@/foundation/core/functions';
import {Component, ComponentDataSourceType, ComponentType} from '@/mw/cms/model/Component';
import {TouchRow} from './TouchRow';

it('reports a row of reels without a filter as empty, so that the page does not wait for it', async () => {
  installCatalogue();
  // The data source of type None leaves the row without a filter, so `TouchRow` passes over the
  // reel branch and ends in the general one.
  const component = new Component({
    title: 'Reels',
    type: ComponentType.SwimlaneReels,
    dataSource: {type: ComponentDataSourceType.None},
  });
  const report = vi.fn();
  await show(
    <TouchRow
      component={component}
      row={3}
      insets={defaultSwimlaneInsets}
      emitter={new MetaEventsEmitter()}
      onPlay={doNothing}
      onDataFetcherStateChanged={report}
    />,
  );
  // The report may come after the first render, hence the wait. The 3 shows that the row number is
  // handed back with the state.
  await vi.waitFor(() => expect(report).toHaveBeenLastCalledWith(DataFetcherState.NoData, 3));
});
