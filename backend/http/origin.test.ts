import type { IncomingMessage } from 'node:http';
import { expect, test } from 'vitest';
import { originOf } from './origin.ts';

test.each([
  ['a visitor', '203.0.113.7', '', '203.0.113.7'],
  ['a visitor who claims to be somebody else', '203.0.113.7', '198.51.100.1', '203.0.113.7'],
  ['a visitor behind our proxy', '::ffff:10.0.0.1', '198.51.100.1, 203.0.113.7', '203.0.113.7'],
  ['one behind two of them', '10.0.0.1', '203.0.113.7, 10.0.0.2', '203.0.113.7'],
  ['the proxy itself', '10.0.0.1', '', '10.0.0.1'],
  ['this machine', '::1', '', '::1'],
  ['an IPv6 address', '2001:db8::5:6:7:8', '', '2001:db8:0:0'],
  ['its neighbour', '2001:db8::1', '', '2001:db8:0:0'],
])('%s is known by its network', (_, remoteAddress, passedOn, origin) => {
  const request = { headers: { 'x-forwarded-for': passedOn }, socket: { remoteAddress } };
  expect(originOf(request as unknown as IncomingMessage, ['10.0.0.1', '10.0.0.2'])).toBe(origin);
});
