import { type MusicTrack, STEPS } from '../../../../../records/creations/tunes.ts';
import { toast } from '../../../../core/message.ts';
import { openAudio } from '../../../../core/sounds.ts';
import { soundStep } from './sounds.ts';

/** Seconds of a loop that the device is told ahead: a slow phone misses no beat, and new notes sound almost at once. */
const AHEAD = 0.25;
const EVERY = 25;
const ROUNDS = { once: 2, loop: 99 };

/** The tune that plays now; there is only one on the page. */
export const CRM = { stop: null as (() => void) | null };

/**
 * Plays a tune and gives the way to stop it. `tell` hears of each step as it sounds, and of -1 at the end. A loop
 * follows what happens to its notes and its wave meanwhile. Anything else is told to the device at once, so it keeps time
 * however busy the page is.
 */
export function crPlay(track: MusicTrack & { loop?: boolean }, tell: (step: number) => void = () => {}) {
  CRM.stop?.();
  const out = openOut();
  return out ? play(out, track, tell) : () => {};
}

function play(out: GainNode, track: MusicTrack & { loop?: boolean }, tell: (step: number) => void) {
  const { context } = out;
  soundAs('playback');
  const { bpm = 120, loop } = track;
  const lasts = 60 / bpm / 4;
  const begin = context.currentTime + 0.05;
  const last = STEPS * (loop ? ROUNDS.loop : ROUNDS.once);
  let next = 0;
  let heard = -1;

  function goOn() {
    const now = context.currentTime;
    const end = loop ? now + AHEAD : Number.POSITIVE_INFINITY;
    for (; next < last && begin + next * lasts < end; next++) {
      const at = begin + next * lasts;
      // What the page has missed is left out, and the beat goes on.
      if (at >= now) soundStep(out, track.g[next % STEPS] ?? 0, { at, lasts, wave: track.w ?? 'triangle' });
    }
    const step = Math.floor((now - begin) / lasts);
    if (step >= last) return stop();
    if (step > heard) tell(step % STEPS);
    heard = step;
  }

  function stop() {
    if (CRM.stop !== stop) return;
    CRM.stop = null;
    clearInterval(timer);
    document.removeEventListener('visibilitychange', stop);
    silence(out);
    soundAs('auto');
    tell(-1);
  }

  const timer = setInterval(goOn, EVERY);
  CRM.stop = stop;
  // Browsers hold back pages that nobody sees, and a tune would stumble.
  document.addEventListener('visibilitychange', stop);
  goOn();
  return stop;
}

/** Lets one step sound by itself, for whoever tries a note. */
export function hear(voices: number, wave: MusicTrack['w']) {
  const out = openOut();
  if (out) soundStep(out, voices, { at: out.context.currentTime + 0.01, lasts: 0.15, wave });
}

function openOut() {
  try {
    const context = openAudio();
    const out = new GainNode(context);
    out.connect(context.destination);
    return out;
  } catch {
    toast('Sound is not available here.');
    return null;
  }
}

/** An iPhone that is set to silent plays nothing but "playback". */
function soundAs(type: 'playback' | 'auto') {
  const { audioSession } = navigator as { audioSession?: { type: string } };
  if (audioSession) audioSession.type = type;
}

/** At once, but without a click. */
function silence(out: GainNode) {
  out.gain.setTargetAtTime(0, out.context.currentTime, 0.01);
  setTimeout(() => out.disconnect(), 100);
}
