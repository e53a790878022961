/** Checks a room layout from a client. */
import type { Layout } from '../../../records/furnishing/layout.ts';
import { MAX_STORED } from '../../../records/markets/storage.ts';
import { amount, int, type Json, need } from '../../define.ts';

type JsonObject = Record<string, Json>;

function isObject(value: Json | undefined): value is JsonObject {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Rows of whole numbers. The first field is an id, which can't repeat. */
function rowsOf<Field extends string>(list: Json | undefined, ...fields: [Field, ...Field[]]) {
  need(Array.isArray(list) && list.length <= MAX_STORED, 'bad_layout');
  const rows = list.map((row) => {
    need(
      isObject(row) && fields.every((field) => Object.hasOwn(row, field) && int(row[field])),
      'bad_layout',
    );
    return Object.fromEntries(fields.map((field) => [field, row[field]])) as Record<Field, number>;
  });
  need(new Set(rows.map((row) => row[fields[0]])).size === rows.length, 'bad_layout');
  return rows;
}

/** `saved` is the version of the room that the owner has changed, and `home` its building. */
export function readLayout(input: Json): Layout & { saved?: number; home?: number } {
  need(isObject(input), 'bad_layout');
  const items = rowsOf(input.items, 'id', 'gx', 'gy', 'r');
  const art = rowsOf(input.art, 'nft', 'wall', 'pos');
  const objs = rowsOf(input.objs, 'nft', 'gx', 'gy');
  const pictures = [...art, ...objs].map(({ nft }) => nft);
  need(
    items.every(({ r }) => r >= 0 && r <= 3),
    'bad_layout',
  );
  need(new Set(pictures).size === pictures.length, 'bad_layout');
  const { saved, home } = input;
  return { items, art, objs, ...(amount(saved) && { saved }), ...(int(home) && { home }) };
}
