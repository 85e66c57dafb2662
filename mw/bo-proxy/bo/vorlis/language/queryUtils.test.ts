import {beforeEach, expect, it} from 'vitest';
import {installAdapter} from '../testing/standIns';
import {queryUtils} from './queryUtils';

beforeEach(() => void installAdapter());

const identity = {ProfileId: 'p'};
const who = '<Identity><ProfileId>p</ProfileId></Identity>';
const output = '<Parameter name="Output">JSON</Parameter>';
const defaults = `<Parameters><Parameter name="Language">en</Parameter>${output}</Parameters>`;

it.each([
  [
    'options before sub-queries, to any depth, without absent values',
    () =>
      queryUtils.createResourceQuery({
        identity,
        resourceType: 'Title',
        resourceId: 'a"b',
        resourceAttributes: {aliasType: 'X'},
        query: {
          Events: {limit: 0, Props: {}},
          filter: 'a<1&&b',
          sort: undefined,
          Absent: undefined,
          attributes: {depth: 2},
        },
      }),
    `${defaults}${who}<ResourceQuery aliasType="X" resourceType="Title" resourceId="a&quot;b" depth="2">` +
      '<Options><Option type="filter">a&lt;1&amp;&amp;b</Option></Options><SubQueries><SubQuery relationName="Events">' +
      '<Options><Option type="limit">0</Option></Options><SubQueries><SubQuery relationName="Props"/></SubQueries>' +
      '</SubQuery></SubQueries></ResourceQuery>',
  ],
  [
    'the extended form on the first level alone',
    () =>
      queryUtils.createExtendedRelationQuery({
        resourceType: 'Title',
        resourceId: '1',
        relationName: 'R',
        query: {props: 'Name', Contents: {props: 'Aliases'}},
      }),
    `${defaults}<RelationQuery relationName="R" resourceId="1" resourceType="Title">` +
      '<Options><Option type="props" resourceType="Title">Name</Option></Options>' +
      '<SubQueries><SubQuery relationName="Contents" resourceType="Title">' +
      '<Options><Option type="props">Aliases</Option></Options></SubQuery></SubQueries></RelationQuery>',
  ],
  [
    'an action with the identity first and its empty arguments',
    () =>
      queryUtils.createActionQuery({
        identity,
        actionName: 'A',
        resourceType: 'Profile',
        resourceId: '1',
        args: {},
      }),
    `${who}${defaults}<ActionQuery actionName="A" resourceType="Profile" resourceId="1"><Arguments/></ActionQuery>`,
  ],
  [
    'several actions without a language',
    () =>
      queryUtils.createActionsQuery({
        identity,
        parameters: {Output: 'XML'},
        actionName: 'A',
        resourceType: 'Cpe',
        resources: [7, {id: '8', args: {N: ['x', 'y']}}],
      }),
    `${who}<Parameters>${output}</Parameters><ActionsQuery actionName="A" resourceType="Cpe"><Resources><Resource id="7"/>` +
      '<Resource id="8"><Arguments><Argument name="N">x</Argument><Argument name="N">y</Argument></Arguments></Resource>' +
      '</Resources></ActionsQuery>',
  ],
  [
    'no character that XML lacks',
    () =>
      queryUtils.createActionQuery({
        actionName: 'A',
        resourceType: 'Profile',
        resourceId: 'x\uD83D',
        args: {Name: 'a\u0001\t\uD83D\uDE00\uDE00'},
      }),
    `${defaults}<ActionQuery actionName="A" resourceType="Profile" resourceId="x">` +
      '<Arguments><Argument name="Name">a\t\uD83D\uDE00</Argument></Arguments></ActionQuery>',
  ],
])('writes %s', (_, build, content) => {
  expect(build()).toMatchObject({
    method: 'POST',
    body: `<Request xmlns="urn:marbeck:vorlisweb:1.0">${content}</Request>`,
  });
});

it('reads XML only behind its declaration', async () => {
  const xml = '<Channels><Channel id="1"/></Channels>';
  expect(await queryUtils.parseXMLOrJSON(`<?xml version="1.0"?>${xml}`)).toEqual({
    Channels: {Channel: [{id: '1'}]},
  });
  expect(await queryUtils.parseXMLOrJSON('')).toBe('');
  await expect(queryUtils.parseXMLOrJSON(xml)).rejects.toThrow();
});
