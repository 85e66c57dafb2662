import {describe, expect, it} from 'vitest';
import {readCustomerData} from './customerData';
import {decodeJWTPayload} from './JwsUtils';
import {Utils} from './Utils';

const claims = {name: 'Zoë ÿ?>', id: 7};
const payload = Buffer.from(JSON.stringify(claims)).toString('base64url');

describe('the claims of a token', () => {
  it('are read from Base64url with or without padding', () => {
    expect(payload).toMatch(/[-_]/);
    for (const text of [payload, `${payload}${'='.repeat((4 - (payload.length % 4)) % 4)}`]) {
      expect(JSON.parse(decodeJWTPayload(`h.${text}.s`))).toEqual(claims);
      expect(Utils.getPayloadFromJWTToken(`h.${text}.s`)).toEqual(claims);
    }
  });

  it.each(['', 'single', 'h.%%%.s'])('are empty for %j', token => {
    expect(decodeJWTPayload(token)).toBe('');
  });

  it('are an empty record without a second part', () => {
    expect(Utils.getPayloadFromJWTToken('single')).toEqual({});
  });
});

it.each([
  [['a', 'b'], 'a,b'],
  // As many sign-ons write a claim that has one value.
  ['a', 'a'],
  [null, undefined],
])('the groups %j of an account are %s', (accountGroups, groups) => {
  const answer = {id: '7', accountGroups} as object;
  expect(readCustomerData(answer, 'id').accountGroups).toBe(groups);
});

it.each([
  ['app', '', 'app:'],
  ['my app', 'a:b%ÿ€', 'my%20app:a%3Ab%25%FF%u20AC'],
  ['aZ09@*_+-./', '', 'aZ09@*_+-./:'],
])('client %j with secret %j sends %s', (id, secret, text) => {
  const [scheme, encoded = ''] = Utils.createAuthorizationHeader(id, secret).split(' ');
  expect([scheme, Buffer.from(encoded, 'base64').toString()]).toEqual(['Basic', text]);
});
