/*
 * Turns one step of a tune into sound. The bits of its number choose the notes and drums, and each
 * gets its own short chain of audio nodes that ends in the given output. Start, fade and stop are
 * all set on the audio clock, so steps can be scheduled ahead of time.
 */
import type { MusicTrack } from '../../../../../records/creations/tunes.ts';

/** The notes with their frequency in hertz, from the highest down. They all sound well together. */
export const CRNOTE = [
  ['E5', 659.25],
  ['D5', 587.33],
  ['C5', 523.25],
  ['A4', 440],
  ['G4', 392],
  ['E4', 329.63],
  ['D4', 293.66],
  ['C4', 261.63],
] as const;
/**
 * The drums take the bits after the eight notes. Stored tunes depend on these numbers and on the
 * order of CRNOTE.
 */
const KICK = 8;
const HAT = 9;

/** The number of notes at full volume. More notes are played more softly, as speakers would distort them. */
const MAX_LOUD_NOTES = 4;

interface Step {
  /** The start on the audio context's clock and the length, in seconds. */
  at: number;
  /**
   * At 120 beats a minute, the player passes 60 / 120 / 4 = 0.125 seconds.
   */
  lasts: number;
  wave: MusicTrack['w'];
}

export function soundStep(out: AudioNode, voices: number, step: Step) {
  const notes = CRNOTE.filter((_, row) => voices & (1 << row));
  // Up to four notes get 0.16 each. Eight get 0.64 / 8 = 0.08, so the sum stays at 0.64.
  const peak = (0.16 * MAX_LOUD_NOTES) / Math.max(MAX_LOUD_NOTES, notes.length);
  for (const [, hertz] of notes) soundNote(out, hertz, peak, step);
  if (voices & (1 << KICK)) soundKick(out, step.at);
  if (voices & (1 << HAT)) soundHat(out, step.at);
}

function soundNote(out: AudioNode, hertz: number, peak: number, { at, lasts, wave }: Step) {
  const loudness = new GainNode(out.context, { gain: 0 });
  loudness.gain.setValueAtTime(0, at);
  loudness.gain.linearRampToValueAtTime(peak, at + 0.01);
  // An exponential ramp can't reach 0, so it ends just above. The note rings on into the next
  // step.
  loudness.gain.exponentialRampToValueAtTime(0.001, at + 1.8 * lasts);
  const voice = new OscillatorNode(out.context, { type: wave, frequency: hertz });
  schedule(voice, at, at + 2 * lasts)
    .connect(loudness)
    .connect(out);
}

function soundKick(out: AudioNode, at: number) {
  const loudness = new GainNode(out.context, { gain: 0.5 });
  loudness.gain.setValueAtTime(0.5, at);
  loudness.gain.exponentialRampToValueAtTime(0.001, at + 0.22);
  const voice = new OscillatorNode(out.context, { frequency: 140 });
  voice.frequency.setValueAtTime(140, at);
  // The quick fall in pitch makes the tone sound like a drum.
  voice.frequency.exponentialRampToValueAtTime(40, at + 0.18);
  schedule(voice, at, at + 0.25)
    .connect(loudness)
    .connect(out);
}

function soundHat(out: AudioNode, at: number) {
  const { context } = out;
  // At 48000 samples a second, this is 2400 samples of noise, which fade evenly to silence.
  const length = Math.round(0.05 * context.sampleRate);
  const buffer = new AudioBuffer({ length, sampleRate: context.sampleRate });
  const samples = buffer.getChannelData(0);
  for (let place = 0; place < length; place++)
    samples[place] = (2 * Math.random() - 1) * (1 - place / length);
  const high = new BiquadFilterNode(context, { type: 'highpass', frequency: 6000 });
  schedule(new AudioBufferSourceNode(context, { buffer }), at, at + 0.05)
    .connect(high)
    .connect(new GainNode(context, { gain: 0.22 }))
    .connect(out);
}

/**
 * Returns the source, so that callers can go on with connect. A source can be started only once,
 * which is why each sound makes a new one.
 */
function schedule<Source extends AudioScheduledSourceNode>(source: Source, from: number, to: number) {
  source.start(from);
  source.stop(to);
  return source;
}
