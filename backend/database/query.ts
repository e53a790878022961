/**
 * Translates the filters in the page's requests into SQL, such as
 * `level=gt.3&or=(clan.is.null,handle.ilike.*bo*)&order=value.desc`.
 */
import { need } from '../define.ts';

type Condition =
  | { column: string; operator: string; value: string | string[]; not: boolean }
  | { word: 'and' | 'or'; conditions: Condition[]; not: boolean };

const operators: Record<string, string> = {
  eq: '=',
  neq: '<>',
  gt: '>',
  gte: '>=',
  lt: '<',
  lte: '<=',
  like: 'like',
  ilike: 'ilike',
};
const states = ['null', 'true', 'false', 'unknown'];
/** Nested groups. Much deeper ones would overflow the database's stack. */
const MAX_DEPTH = 10;
/** Limits for a single request, well above what the page sends. */
const MAX_CONDITIONS = 30;
const MAX_VALUES = 500;
/** Clients read the rest by `offset`. */
const MAX_ROWS = 1000;
/** The map is read in one request. There are fewer plots. */
const MAX_PLOTS = 15_000;

export function maxRowsOf(view: string) {
  return view === 'empire_map' ? MAX_PLOTS : MAX_ROWS;
}

/** Splits at commas outside of brackets and double quotes. */
function split(list: string) {
  const parts: string[] = [];
  let part = '';
  let depth = 0;
  let quoted = false;
  for (let at = 0; at < list.length; at++) {
    const character = list.charAt(at);
    if (quoted && character === '\\') part += character + list.charAt(++at);
    else if (character === ',' && !depth && !quoted) {
      parts.push(part);
      part = '';
    } else {
      if (character === '"') quoted = !quoted;
      if (character === '(' && !quoted) depth++;
      if (character === ')' && !quoted) depth--;
      part += character;
    }
  }
  return part || parts.length ? [...parts, part] : [];
}

function unquoted(value: string) {
  return /^".*"$/s.test(value) ? value.slice(1, -1).replace(/\\(.)/gs, '$1') : value;
}

/** `not.eq.5` */
function condition(column: string, text: string): Condition {
  const [, not, operator = '', value = ''] = /^(not\.)?(\w+)\.(.*)$/s.exec(text) ?? [];
  if (operator === 'in') {
    const list = /^\((.*)\)$/s.exec(value)?.[1];
    need(list !== undefined, 'bad_filter');
    return { column, operator, value: split(list).map(unquoted), not: !!not };
  }
  need(
    operator === 'is' ? states.includes(value.toLowerCase()) : Object.hasOwn(operators, operator),
    'bad_filter',
  );
  return { column, operator, value, not: !!not };
}

/** `or=(level.gt.3,and(clan.eq.OVEN,debt.is.true))` */
function group(key: string, text: string, depth: number): Condition {
  need(/^\(.*\)$/s.test(text) && depth < MAX_DEPTH, 'bad_filter');
  const conditions = split(text.slice(1, -1)).map((part) => {
    const [, inner, list] = /^((?:not\.)?(?:and|or))(\(.*\))$/s.exec(part) ?? [];
    if (inner && list) return group(inner, list, depth + 1);
    const dot = part.indexOf('.');
    const one = condition(part.slice(0, dot), part.slice(dot + 1));
    return 'column' in one && typeof one.value === 'string' ? { ...one, value: unquoted(one.value) } : one;
  });
  return { word: key.endsWith('and') ? 'and' : 'or', conditions, not: key.startsWith('not') };
}

/** Builds the SQL of a request. Column names are checked against the view, and values become parameters. */
export function toSql(view: string, columns: Set<string>, query: URLSearchParams) {
  const values: unknown[] = [];
  const parameter = (value: unknown) => `$${values.push(value)}`;
  const name = (column: string) => {
    need(columns.has(column), 'no_column');
    return `"${column}"`;
  };

  let conditions = 0;

  function test(filter: Condition): string {
    need(++conditions <= MAX_CONDITIONS, 'bad_filter');
    if ('conditions' in filter) {
      const all = filter.conditions.map(test).join(` ${filter.word} `) || 'true';
      return `${filter.not ? 'not ' : ''}(${all})`;
    }
    const { operator, value } = filter;
    const column = name(filter.column);
    if (Array.isArray(value)) {
      need(value.length <= MAX_VALUES, 'bad_filter');
      const list = value.map(parameter).join(', ');
      return `${filter.not ? 'not ' : ''}(${list ? `${column} in (${list})` : 'false'})`;
    }
    const pattern = operator.endsWith('like') ? value.replaceAll('*', '%') : value;
    const right = operator === 'is' ? value : parameter(pattern);
    return `${filter.not ? 'not ' : ''}(${column} ${operators[operator] ?? 'is'} ${right})`;
  }

  function selected(list: string) {
    const names = new Map<string, string>();
    for (const part of split(list)) {
      const [alias = '', column = alias] = part.trim().split(':');
      need(column === '*' || /^\w+$/.test(alias), 'no_column');
      for (const each of column === '*' ? columns : [column])
        if (!names.has(each)) names.set(each, `${name(each)} as "${column === '*' ? each : alias}"`);
    }
    return [...names.values()].join(', ');
  }

  function ordered(part: string) {
    const [column = '', ...modifiers] = part.split('.');
    const nulls = modifiers.includes('nullsfirst')
      ? ' nulls first'
      : modifiers.includes('nullslast')
        ? ' nulls last'
        : '';
    return `${name(column)}${modifiers.includes('desc') ? ' desc' : ''}${nulls}`;
  }

  const order = split(query.get('order') ?? '').map(ordered);
  const filters: string[] = [];
  for (const [key, value] of query) {
    if (['select', 'order', 'limit', 'offset'].includes(key)) continue;
    filters.push(test(/^(not\.)?(and|or)$/.test(key) ? group(key, value, 0) : condition(key, value)));
  }
  let sql = `select ${selected(query.get('select') || '*')} from page."${view}"`;
  if (filters.length) sql += ` where ${filters.join(' and ')}`;
  if (order.length) sql += ` order by ${order.join(', ')}`;
  const most = maxRowsOf(view);
  const { limit = most, offset = 0 } = Object.fromEntries(query);
  for (const rows of [limit, offset]) need(/^\d{1,9}$/.test(String(rows)), 'bad_limit');
  sql += ` limit ${Math.min(Number(limit), most)}`;
  if (offset) sql += ` offset ${offset}`;
  return { sql, values };
}
