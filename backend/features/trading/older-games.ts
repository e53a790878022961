import type { PublicSettings, ServerSettings } from '../../../settings.ts';
import { countForRace } from '../../city/contests/race.ts';
import {
  type Arguments,
  type Call,
  handle,
  need,
  optional,
  type Player,
  type Procedure,
  type ReadTransaction,
  type Shape,
  text,
} from '../../define.ts';

/** The views of the trading games that `vobbleOff` disables. They return no rows then. */
export const olderViews = [
  ...['analyst_board', 'analyst_feed', 'brainstorm_feed', 'cx_holdings', 'duels', 'etf_market', 'ipo_market'],
  ...[
    'desk_feed',
    'desk_fills',
    'desk_gain_loss',
    'desk_history',
    'desk_leaders',
    'desk_news',
    'desk_orders',
  ],
  ...['desk_portfolio', 'desk_prices', 'desk_sprint', 'desk_stats', 'sprint_winners'],
  ...[
    'fund_board',
    'fund_followers',
    'funds',
    'mx_feed',
    'mx_holdings',
    'mx_market',
    'mx_votes',
    'q_feed',
    'q_votes',
  ],
  ...['korl_badges', 'korl_badges_v6', 'korl_badges_v8', 'korl_mood'],
];

const identity = { p_handle: optional(handle), p_device: optional(text) };

interface Game<S extends Shape, Answer, ServiceAnswer> {
  /** Asks another service before the transaction. */
  ask?(
    settings: ServerSettings,
    args: Arguments<S>,
    read: ReadTransaction,
  ): Promise<ServiceAnswer | undefined>;
  play(call: Call, me: Player, args: Arguments<S>, serviceAnswer?: ServiceAnswer): Promise<Answer>;
}

/** Defines a procedure of the trading games that `vobbleOff` disables. Playing counts for the weekly race. */
export function gameProc<S extends Shape, Answer, ServiceAnswer = never>(
  shape: S,
  { ask, play }: Game<S, Answer, ServiceAnswer>,
): Procedure<S & typeof identity, Answer> {
  function needOpen({ vobbleOff }: PublicSettings) {
    need(!vobbleOff, 'games_off');
  }
  return {
    shape: { ...identity, ...shape },
    readsOnly: false,
    leavesCity: false,
    ...(ask && {
      guestsAsk: true,
      async ask(settings, args, _, read) {
        needOpen(settings);
        return ask(settings, args, read);
      },
    }),
    async run(call, args, settings, serviceAnswer) {
      needOpen(settings);
      const { p_handle, p_device } = args as Arguments<typeof identity>;
      const me = await call.player(p_handle, p_device);
      const answer = await play(call, me, args, serviceAnswer as ServiceAnswer);
      await countForRace(call, me.id, { isHere: true });
      return answer;
    },
  };
}
