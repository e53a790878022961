/** Four chairs fit around a table. */
import { drawing } from './drawing.ts';

export const furniture = {
  table: drawing(
    'table tafel eettafel desk bureau',
    'a',
    `
    1111111111111111
    1aaaaaaaaaaaaaa1
    1aaaabbaaaabbaa1
    1111111111111111
    .1a1111111111a1.
    .1a1........1a1.
    .1a1........1a1.
    .1a1........1a1.
    .1a1........1a1.
    .1a1........1a1.
    .1a1........1a1.
    .111........111.`,
  ),
  chair: drawing(
    'chair stoel stoelen armchair throne troon',
    '2',
    `
    .111111.
    12222221
    12222221
    12222221
    12222221
    12222221
    .111111.
    .1a11a1.
    11111111
    12222221
    12222221
    11111111
    1a1..1a1
    1a1..1a1
    1a1..1a1
    1a1..1a1
    111..111`,
  ),
};
