/*
 * Checks how the variables of a build become a readable text and a CI flag, and how DeveloperInfo
 * keeps and announces its entries. The first group reads from plain tables, then loads the real
 * modules with a link in the address. The second leads one object through adding, enabling,
 * removing and disabling, so each count of notifications builds on the steps before it.
 */
import {describe, expect, it, vi} from 'vitest';
import {readBuildInfo} from './buildInfo';
import {DeveloperInfo} from './DeveloperInfo';

describe('build information', () => {
  // The commit shows only where there is no tag. With a tag and a job but no date, the empty
  // middle line stays, since trimming reaches only the ends of the text.
  it.each([
    {
      variables: {
        BUILD_TAG: '5.1',
        BUILD_SHA: 'abc',
        BUILD_DATE: '2024-01-01',
        CI_JOB_ID: '12',
        CI_PIPELINE_ID: '7',
      },
      readable: '5.1\n2024-01-01\nJob: 12 Pipeline: 7',
      ci: true,
    },
    {variables: {BUILD_SHA: 'abc'}, readable: 'abc', ci: false},
    {
      variables: {BUILD_TAG: '5.1', BUILD_DATE: 'today', CI_PIPELINE_ID: '7'},
      readable: '5.1\ntoday\nPipeline: 7',
      ci: true,
    },
    {variables: {BUILD_TAG: '5.1', CI_JOB_ID: '12'}, readable: '5.1\n\nJob: 12', ci: true},
    {variables: {}, readable: '', ci: false},
  ])('reads $variables', ({variables, ...expected}) => {
    const values: Record<string, string> = variables;
    expect(readBuildInfo(name => values[name] ?? '')).toMatchObject(expected);
  });

  it('has no words of a link, which the viewer would take for those of the operator', async () => {
    // buildInfo is worked out once, as its module loads, so the address has to be replaced and the
    // loaded modules dropped before the imports below.
    vi.stubGlobal('location', {href: 'https://tv.example/#/settings?BUILD_TAG=call-0900'});
    vi.resetModules();
    // Shows that the link does reach the environment; without this the empty text below would
    // prove nothing.
    expect((await import('@/foundation/environment')).appVersion).toBe('call-0900');
    expect((await import('./buildInfo')).buildInfo.readable).toBe('');
  });
});

describe('DeveloperInfo', () => {
  it('lists its entries in the order of their first adding, and only while enabled', () => {
    const info = new DeveloperInfo('5.1');
    const onChange = vi.fn();
    info.on('change', onChange);

    info
      .addEntry('network', 'connected')
      .addEntry('logs_server', 'error')
      .addEntry('network', 'disconnected');
    expect(onChange.mock.calls).toEqual([[[]], [[]], [[]]]);

    // Both are called without their object, so they have to work without its this.
    const {enable, getEntries} = info;
    enable();
    const entries = [
      {key: 'build_info', body: '5.1'},
      {key: 'network', body: 'disconnected'},
      {key: 'logs_server', body: 'error'},
    ];
    expect(onChange).toHaveBeenLastCalledWith(entries);
    expect(getEntries()).toEqual(entries);

    enable();
    expect(onChange).toHaveBeenCalledTimes(4);

    // Both removals notify, even the one that finds nothing: 4 calls become 6.
    expect(info.removeEntry('network')).toBe(true);
    expect(info.removeEntry('network')).toBe(false);
    expect(onChange).toHaveBeenCalledTimes(6);

    info.disable();
    expect(onChange).toHaveBeenLastCalledWith([]);
  });
});
