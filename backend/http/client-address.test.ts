import type { IncomingMessage } from 'node:http';
import { expect, test } from 'vitest';
import { clientNetwork, parseProxies, unnamedProxy } from './client-address.ts';

test.each([
  ['a visitor', '203.0.113.7', '', '203.0.113.7'],
  ['a visitor who claims to be somebody else', '203.0.113.7', '198.51.100.1', '203.0.113.7'],
  ['a visitor behind our proxy', '::ffff:10.0.0.1', '198.51.100.1, 203.0.113.7', '203.0.113.7'],
  ['a visitor behind two of our proxies', '10.0.0.1', '203.0.113.7, 10.0.0.2', '203.0.113.7'],
  ['a visitor behind a range of our proxies', '172.20.0.9', '203.0.113.7', '203.0.113.7'],
  ['the proxy itself', '10.0.0.1', '', '10.0.0.1'],
  ['this machine', '::1', '', '::1'],
  ['a visitor whose proxy adds a port', '10.0.0.1', '203.0.113.7:4001', '203.0.113.7'],
  ['the same with IPv6', '10.0.0.1', '[2001:db8:0:ab07::1]:4001', '2001:db8:0:ab00/56'],
  ['one of the networks of a home', '2001:db8::abff:0:0:7:8', '', '2001:db8:0:ab00/56'],
  ['the home next door', '2001:db8:0:ac00::1', '', '2001:db8:0:ac00/56'],
])('%s is identified by its network', (_, remoteAddress, passedOn, origin) => {
  const request = { headers: { 'x-forwarded-for': passedOn }, socket: { remoteAddress } };
  expect(
    clientNetwork(request as unknown as IncomingMessage, parseProxies('10.0.0.1, 10.0.0.2, 172.16.0.0/12')),
  ).toBe(origin);
});

test.each([
  ['a proxy in the settings', '10.0.0.1', '203.0.113.7', null],
  ['a forgotten proxy', '::ffff:172.17.0.1', '203.0.113.7', '172.17.0.1'],
  ['a visitor in the local network', '192.168.0.5', undefined, null],
  ['a stranger who claims to be a proxy', '198.51.100.1', '203.0.113.7', null],
])('detects a proxy missing from the settings: %s', (_, remoteAddress, passedOn, proxy) => {
  const request = { headers: { 'x-forwarded-for': passedOn }, socket: { remoteAddress } };
  expect(unnamedProxy(request as unknown as IncomingMessage, parseProxies('10.0.0.1'))).toBe(proxy);
});
