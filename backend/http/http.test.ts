import { expect, test } from 'vitest';
import { MAX_PIECES } from '../../records/houses/house-design.ts';
import { land } from '../content/my-zezo/growth.ts';
import { fields, type HttpRequest } from './http.ts';

const read = (value: object) => fields({ body: Buffer.from(JSON.stringify(value)) } as HttpRequest);

test.each([
  ['house', Array(MAX_PIECES).fill([9, 9, 'car', 3, 'sedan', '#f1ebe0'])],
  ['My Zezo', Array(Math.max(...land.sizes) ** 2).fill([39, 39, 'home', 3])],
])('accepts the largest possible %s, but no body with far more values', (_, parts) => {
  expect(read({ parts })).toEqual({ parts });
  expect(() => read({ parts: Array(4).fill(parts) })).toThrow('too_large');
});
