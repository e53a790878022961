import { expect, test } from 'vitest';
import type { HttpRequest } from '../http/http.ts';
import { createLoginAttempts } from './login-attempts.ts';

const guesses = createLoginAttempts('any key');
const accounts = Object.fromEntries(
  ['anna', 'ben', 'cem'].map((id) => [`${id}@city.test`, { id, password: `hash for ${id}` }]),
);

function begin(email: string, from: string, cookie = '') {
  return guesses.begin({ from, headers: { cookie } } as HttpRequest, email, accounts[email]);
}

function guess(email: string, from: string, cookie?: string) {
  const tried = begin(email, from, cookie);
  tried.check();
  tried.wasWrong();
}

function deviceOf(email: string, cookie = '') {
  const account = accounts[email] ?? { id: '', password: '' };
  return guesses.remember({ headers: { cookie } } as HttpRequest, account)['set-cookie'];
}

test("guessing a password doesn't lock out its owner or others nearby", () => {
  const school = '203.0.113.7';
  for (let tries = 0; tries < 10; tries++) guess('anna@city.test', school);
  const visit = begin('anna@city.test', school);
  expect(visit.check).toThrow('rate limit');
  begin('ben@city.test', school).check();
  begin('anna@city.test', '198.51.100.1').check();
  const family = deviceOf('anna@city.test', deviceOf('ben@city.test'));
  const owner = begin('anna@city.test', school, family);
  owner.check();
  owner.wasRight();
  expect(visit.check).toThrow('rate limit');
  for (let tries = 0; tries < 10; tries++) guess('ben@city.test', school, family);
  expect(begin('ben@city.test', school, family).check).toThrow('rate limit');
});

test('guessing at many accounts only blocks new devices on those networks', () => {
  const network = (at: number) => `2001:db8:7:${(at * 256).toString(16)}/56`;
  for (let at = 0; at < 40; at++) guess(`${at}@city.test`, network(at));
  expect(begin('anna@city.test', network(50)).check).toThrow('rate limit');
  begin('anna@city.test', network(50), deviceOf('anna@city.test')).check();
  // Marks of other accounts, or from before a password change, don't count.
  const old = deviceOf('anna@city.test');
  expect(begin('ben@city.test', network(50), old).check).toThrow('rate limit');
  accounts['anna@city.test'] = { id: 'anna', password: 'new hash' };
  expect(begin('anna@city.test', network(50), old).check).toThrow('rate limit');
});
