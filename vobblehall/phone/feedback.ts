import { settings } from '../shared/settings.ts';
import { phone } from './bridge.ts';
import { city } from './city.ts';

interface Note {
  hertz: number;
  /** Seconds from now. */
  from: number;
  to: number;
}

interface Sound {
  wave: OscillatorType;
  peak: number;
  notes: Note[];
}

const sounds = {
  coin: {
    wave: 'triangle',
    peak: 0.09,
    notes: [
      { hertz: 988, from: 0, to: 0.07 },
      { hertz: 1319, from: 0.07, to: 0.16 },
    ],
  },
  bad: { wave: 'sawtooth', peak: 0.09, notes: [{ hertz: 220, from: 0, to: 0.14 }] },
  tap: { wave: 'triangle', peak: 0.05, notes: [{ hertz: 660, from: 0, to: 0.045 }] },
} satisfies Record<string, Sound>;

const MIN_GAIN = 0.0001;
let audio: AudioContext | undefined;

export function tone(kind: keyof typeof sounds) {
  if (!settings().snd) return;
  try {
    audio ??= new AudioContext();
    resumeSound();
    for (const note of sounds[kind].notes) play(audio, sounds[kind], note);
  } catch {
    // The phone has no sound.
  }
}

function play(context: AudioContext, { wave, peak }: Sound, { hertz, from, to }: Note) {
  const now = context.currentTime;
  const voice = new OscillatorNode(context, { type: wave, frequency: hertz });
  const loudness = new GainNode(context, { gain: MIN_GAIN });
  loudness.gain.setValueAtTime(MIN_GAIN, now + from);
  loudness.gain.exponentialRampToValueAtTime(peak, now + from + 0.01);
  loudness.gain.exponentialRampToValueAtTime(MIN_GAIN, now + to);
  voice.connect(loudness).connect(context.destination);
  voice.start(now + from);
  voice.stop(now + to + 0.02);
}

/** Phones suspend the sound of apps in the background. */
export function resumeSound() {
  if (audio?.state === 'suspended') audio.resume().catch(() => {});
}

export function buzz(milliseconds = 10) {
  if (settings().vib) phone((app) => app.vibrate(milliseconds));
}

/** Feedback for a press on a button of the phone game. */
export function tapFeedback() {
  buzz(8);
  tone('tap');
}

const bad = /fail|error|not enough|could not|can['’]t|cannot|❌|⚠/i;
const good = /\+|🪙|✅|🎉|bought|built|collected|claimed|won|level|unlocked/i;

/** The sound for a message. */
export function soundFor(message: string, isRefusal = false) {
  if (isRefusal || bad.test(message)) return 'bad';
  return good.test(message) ? 'coin' : undefined;
}

/** Plays a sound and vibrates with each message. */
export function hookToast() {
  city().onToast((message, isRefusal) => {
    const mood = soundFor(message, isRefusal);
    if (mood) tone(mood);
    buzz(mood === 'bad' ? 40 : mood === 'coin' ? 25 : 8);
  });
}
