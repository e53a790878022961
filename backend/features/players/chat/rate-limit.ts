import { need } from '../../../define.ts';

interface Pace {
  times: number;
  seconds: number;
}

/** For conversations, which go back and forth. */
const CHAT_LIMITS: Pace[] = [
  { times: 5, seconds: 10 },
  { times: 20, seconds: 60 },
];

/** Refuses players who have recently written too much. */
export function needBelowRateLimit(
  now: Date,
  recent: { at: Date }[],
  code = 'slow_down',
  pace = CHAT_LIMITS,
) {
  for (const { times, seconds } of pace) {
    const since = now.getTime() - seconds * 1000;
    need(recent.filter(({ at }) => at.getTime() > since).length < times, code);
  }
}
