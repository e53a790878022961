import { type MusicTrack, STEPS } from '../../../../../records/creations/tunes.ts';
import { toast } from '../../../../core/message.ts';
import { openAudio } from '../../../../core/sounds.ts';
import { soundStep } from './sounds.ts';

/** Seconds that a loop is scheduled ahead. Slow phones keep the beat, and new notes are played almost at once. */
const SCHEDULE_AHEAD = 0.25;
const SCHEDULE_INTERVAL_MS = 25;
const ROUNDS = { once: 2, loop: 99 };

/** The tune that is playing. There is only one on the page. */
export const CRM = { stop: null as (() => void) | null };

/**
 * Plays a tune, and returns a function that stops it. Calls `tell` with each step when it is played, and with -1 at the
 * end. A loop follows changes of its notes. Other tunes are scheduled completely, so that they keep time
 * on a busy page.
 */
export function crPlay(track: MusicTrack & { loop?: boolean }, tell: (step: number) => void = () => {}) {
  CRM.stop?.();
  const out = openOutput();
  return out ? play(out, track, tell) : () => {};
}

function play(out: GainNode, track: MusicTrack & { loop?: boolean }, tell: (step: number) => void) {
  const { context } = out;
  setAudioSession('playback');
  const { bpm = 120, loop } = track;
  const lasts = 60 / bpm / 4;
  const begin = context.currentTime + 0.05;
  const last = STEPS * (loop ? ROUNDS.loop : ROUNDS.once);
  let next = 0;
  let lastStep = -1;

  function schedule() {
    const now = context.currentTime;
    const end = loop ? now + SCHEDULE_AHEAD : Number.POSITIVE_INFINITY;
    for (; next < last && begin + next * lasts < end; next++) {
      const at = begin + next * lasts;
      // Skips steps that the page has missed, to keep the beat.
      if (at >= now) soundStep(out, track.g[next % STEPS] ?? 0, { at, lasts, wave: track.w ?? 'triangle' });
    }
    const step = Math.floor((now - begin) / lasts);
    if (step >= last) return stop();
    if (step > lastStep) tell(step % STEPS);
    lastStep = step;
  }

  function stop() {
    if (CRM.stop !== stop) return;
    CRM.stop = null;
    clearInterval(timer);
    document.removeEventListener('visibilitychange', stop);
    fadeOut(out);
    setAudioSession('auto');
    tell(-1);
  }

  const timer = setInterval(schedule, SCHEDULE_INTERVAL_MS);
  CRM.stop = stop;
  // Browsers slow down hidden pages, which would disturb the rhythm.
  document.addEventListener('visibilitychange', stop);
  schedule();
  return stop;
}

function openOutput() {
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

/** iPhones in silent mode only play sound of the type "playback". */
function setAudioSession(type: 'playback' | 'auto') {
  const { audioSession } = navigator as { audioSession?: { type: string } };
  if (audioSession) audioSession.type = type;
}

/** Fades out quickly, as an abrupt end would click. */
function fadeOut(out: GainNode) {
  out.gain.setTargetAtTime(0, out.context.currentTime, 0.01);
  setTimeout(() => out.disconnect(), 100);
}
