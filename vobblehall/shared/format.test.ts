import { expect, test } from 'vitest';
import { ago, dur, fmtDay, fmtOwnWhen, fmtShort, pct, pts, sgn, usd } from './format.ts';

// A time zone far ahead of the city's.
process.env.TZ = 'Pacific/Auckland';

const before = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();

test.each([
  [usd(0), '–'],
  [usd(-1), '–'],
  [usd(undefined), '–'],
  [usd(1234.5), '$1,234.50'],
  [usd(0.5), '$0.5000'],
  [usd(0.012345), '$0.01235'],
  [usd(0.00000123456), '$0.000001235'],
  [pts(1234.5), '1,235'],
  [pts(-0.2), '0'],
  [pts('much'), '0'],
  [pct(0), '0.00%'],
  [pct(1.5), '+1.50%'],
  [pct(-2), '-2.00%'],
  [pct(7.25, 1), '+7.3%'],
  [sgn(-3), 'dn'],
  [ago(before(-5)), 'just now'],
  [ago(before(89)), 'just now'],
  [ago(before(90)), '2 min ago'],
  [ago(before(3600)), '1h ago'],
  [ago(before(36 * 3600)), '2d ago'],
  [fmtOwnWhen('2026-07-01T11:05:00Z').replace('Wed,', 'Wed'), 'Wed 1 Jul, 23:05'],
  [fmtShort('2026-07-01T22:05:00Z'), '2 Jul, 00:05'],
  [fmtDay('2026-07-01'), '1 Jul'],
  [dur(59), '0m 59s'],
  [dur(61), '1m 01s'],
  [dur(3600), '1h 0m'],
  [dur(90_000), '1d 1h'],
  [dur(-4), '0m 00s'],
])('%s is written as %s', (written, expected) => {
  expect(written).toBe(expected);
});
