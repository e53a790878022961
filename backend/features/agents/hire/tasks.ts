/** Creates tasks for advisers, and returns their answers. */
import { createHash, randomBytes } from 'node:crypto';
import { formatEther, parseEther, zeroAddress } from 'viem';
import {
  type Coin,
  fieldLetters,
  type HireStart,
  isAmount,
  type TaskResult,
} from '../../../../records/agents/hire.ts';
import { MAX_BID } from '../../../../records/markets/offers.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { HOUR } from '../../../../records/time.ts';
import type { PublicSettings } from '../../../../settings.ts';
import { coinPrices } from '../../../city/coin-prices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { type Adviser, hiring } from '../../../content/agents/for-hire.ts';
import {
  check,
  edge,
  type Json,
  json,
  need,
  oneOf,
  type Player,
  type Reading,
  type ServerContext,
  text,
} from '../../../define.ts';
import { adviserBy, numberOf, registerAdviser } from './advisers.ts';
import { processPayments } from './at-work.ts';
import { bargainsFor } from './bargains.ts';
import { amountIn } from './case.ts';
import { findings } from './findings.ts';
import { aboutTask } from './payments.ts';
import { shareRules } from './share-rules.ts';

const handlers = {
  hire_start: (context: ServerContext, data: object) => createTask(context, data),
  task: (context: ServerContext, data: object) => answerFor(context, data),
  /** Checks at once whether the client has paid, and lets the adviser start. */
  async task_sync(context: ServerContext, data: object) {
    const { status, chain_id } = await answerFor(context, data);
    if (status === 'new' || chain_id) await context.chain.catchUp();
    if (['new', 'funded', 'ready'].includes(status)) await processPayments(context);
    return answerFor(context, data);
  },
};

export const askAdvisers = edge(
  { action: oneOf('hire_start', 'task', 'task_sync'), data: json },
  async (context, { action, data }) => handlers[action](context, Object(data)),
  ({ action }) => action === 'hire_start',
);

/** Creates a task, and returns what to pay. Its answer can only be read with the key behind `view_key_hash`. */
async function createTask(context: ServerContext, data: object): Promise<HireStart> {
  const { settings, chain, atomic } = context;
  const shape = { slug: text, cur: oneOf('avax', 'korl'), input: json, view_key_hash: text };
  const { slug, cur, input, view_key_hash } = check(shape, { ...data });
  need(settings.hireEscrow && chain.hires, 'hires_closed');
  need(/^[\da-f]{64}$/.test(view_key_hash), 'bad_view_key_hash');
  const adviser = adviserBy(slug);
  const answers = answersIn(adviser, input);
  await atomic((call) => needHelpful(call, adviser, answers));
  await registerAdviser(context, adviser);
  const ref = randomBytes(16).toString('hex');
  return atomic(async (call) => {
    const { id } = await playerNamed(call, answers.player_handle);
    const price = await priceIn(call, settings, adviser, cur);
    const deliver_by = new Date(call.now.getTime() + hiring.hoursToDeliver * HOUR);
    const written = JSON.stringify(answers);
    const quote = {
      token: cur === 'korl' ? settings.korlToken.toLowerCase() : zeroAddress,
      wei: String(price),
    };
    await call.insert('adviser_tasks', [
      {
        ...{ ref, adviser: slug, player: id, input: answers, key_hash: view_key_hash },
        ...{ ...quote, deliver_by, made_at: call.now, applied: 0 },
      },
    ]);
    return {
      ref,
      agent_id: String(numberOf(adviser)),
      ref16: `0x${ref}`,
      spec: `0x${sha256(written)}`,
      deliver_by: Math.floor(deliver_by.getTime() / 1000),
      quote: { ...quote, amount: formatEther(price) },
      contract: settings.hireEscrow,
    };
  });
}

/** Refuses tasks for which the adviser would have no advice. */
async function needHelpful(call: Reading, { finds }: Adviser, input: Record<string, string>) {
  const player = await playerNamed(call, input.player_handle);
  const { id, clan } = player;
  need(clan || !finds.includes('clan'), 'clan_first');
  // All suggested moves start from the player's own land.
  const isAboutLand = finds.every((finding) => findings[finding].moves);
  const owns = await call.one`select from plots where owner = ${id} and x < ${ISLAND} limit 1`;
  need(owns || !isAboutLand, 'land_first');
  // Ignores the player's balance, which a refusal would reveal.
  const coins = amountIn(input.coins) || MAX_BID;
  need(!finds.includes('bargains') || (await bargainsFor(call, player, coins)).length, 'no_bargain');
  need(!finds.includes('shares') || (await shareRules({ call, input })).rules, 'small_budget');
}

function sha256(words: string) {
  return createHash('sha256').update(words).digest('hex');
}

/** Validates the answers to the adviser's form. */
function answersIn({ fields }: Adviser, input: Json) {
  const values = Object(input);
  const answers: Record<string, string> = {};
  for (const { key, type, options, required } of fields) {
    const value = Object.hasOwn(values, key) && text(values[key]) ? values[key].trim() : '';
    need(value || !required, 'empty_field');
    need(value.length <= fieldLetters[type] && (!value || !options || options.includes(value)), 'bad_field');
    need(!value || !isAmount(key) || amountIn(value) !== undefined, 'bad_amount');
    answers[key] = value;
  }
  return answers;
}

async function playerNamed(call: Reading, name = '') {
  const key = `@${name.replace(/^@/, '').toLowerCase()}`;
  const player = await call.one<Player>`select * from players where handle_key = ${key}`;
  need(player, 'no_player');
  return player;
}

async function priceIn(call: Reading, settings: PublicSettings, { price_usd }: Adviser, coin: Coin) {
  const { korl, avax } = await coinPrices(call, settings);
  return coin === 'korl'
    ? parseEther(String(Math.ceil(price_usd / korl)))
    : parseEther((price_usd / avax).toFixed(6));
}

interface TaskRow {
  answer: string | null;
  task: number | null;
  outcome: string | null;
  delivered_at: Date | null;
  closed_at: Date | null;
  /** The notice about the answer hasn't been shown yet, and is no longer needed. */
  isNews: boolean;
}

async function answerFor({ atomic, settings }: ServerContext, data: object): Promise<TaskResult> {
  const { ref, view_key } = check({ ref: text, view_key: text }, { ...data });
  const row = await atomic(
    (call) => call.one<TaskRow>`select answer, task, outcome, delivered_at, closed_at,
        delivered_at is not null
          and exists (select from notices where about = ${aboutTask(ref)} and not told) as "isNews"
      from adviser_tasks left join adviser_payments using (ref)
      where ref = ${ref} and key_hash = ${sha256(view_key)}`,
  );
  need(row, 'no_task');
  if (row.isNews) await atomic((call) => withdrawNotices(call, aboutTask(ref)));
  return { contract: settings.hireEscrow, ...stateOf(row) };
}

function stateOf({ answer, task, outcome, delivered_at, closed_at }: TaskRow): Omit<TaskResult, 'contract'> {
  if (!outcome) return { status: 'new' };
  if (delivered_at)
    return {
      status: 'delivered',
      ...(answer && { result: answer }),
      ...(!closed_at && { chain_id: String(task) }),
    };
  if (closed_at) return { status: 'refunded' };
  if (outcome !== 'hired') return { status: 'failed', error: outcome };
  return { status: answer ? 'ready' : 'funded' };
}
