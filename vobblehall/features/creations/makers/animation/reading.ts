/*
 * Turns a chosen video or GIF into square canvases of equal size, plus a speed to play them at.
 * Opening the file settles the speed first; the frames are then produced one at a time, as the
 * consumer asks for them. Videos are sampled by seeking, GIFs by decoding, and browsers without a
 * decoder get a single still. Each source releases its file or decoder when its generator ends,
 * also when the consumer leaves early.
 */
import { FASTEST, MAX_FRAMES } from '../../../../../records/creations/animations.ts';
import { toast } from '../../../../core/message.ts';
import { el } from '../../../../shared/elements.ts';

/** The side of a frame, in pixels. */
const SIDE = 192;
/** The maximum length of a video in seconds, and the length that is assumed if a video doesn't tell it. */
const MAX_SECONDS = 4;
const DEFAULT_SECONDS = 3;

interface FrameSource {
  fps: number;
  /** Yields the frames one by one. Leaving the loop early releases the file. */
  frames: AsyncGenerator<HTMLCanvasElement>;
}

/** Opens a video or an animated picture. Rejects with a message for the player. */
export function readMoving(file: File): Promise<FrameSource> {
  if (!file.type.includes('gif')) return readVideo(file);
  return 'ImageDecoder' in window ? readAnimated(file) : readStill(file);
}

async function readVideo(file: File): Promise<FrameSource> {
  const video = el('video');
  Object.assign(video, { muted: true, playsInline: true, preload: 'auto', src: URL.createObjectURL(file) });
  // Until the frames are being read, no `finally` covers the address, so a failed load has to
  // revoke it here.
  const loaded = next(video, 'loadedmetadata').catch((failure) => {
    URL.revokeObjectURL(video.src);
    throw failure;
  });
  video.load();
  await loaded;
  // Some recordings report an infinite duration, which would make every seek position useless.
  const lasts = Math.min(Number.isFinite(video.duration) ? video.duration : DEFAULT_SECONDS, MAX_SECONDS);
  // Spreading the frames over the sampled time keeps the original pace: a clip of 2 seconds gets
  // half of MAX_FRAMES per second, unless FASTEST is lower.
  return { fps: Math.min(FASTEST, Math.round(MAX_FRAMES / lasts)), frames: framesOf(video, lasts) };
}

async function* framesOf(video: HTMLVideoElement, lasts: number) {
  try {
    for (let frame = 0; frame < MAX_FRAMES; frame++) {
      // Listens before the seek starts, so the event can't be missed.
      const arrived = next(video, 'seeked');
      // Aims at the middle of each time slot: with 4 seconds and, say, 16 frames, at 0.125, 0.375
      // and so on. The limit stays just short of the end.
      video.currentTime = Math.min(lasts - 0.01, ((frame + 0.5) * lasts) / MAX_FRAMES);
      await arrived;
      yield squareFrame(video, video.videoWidth, video.videoHeight);
    }
  } finally {
    URL.revokeObjectURL(video.src);
    video.removeAttribute('src');
    video.load();
  }
}

/**
 * Waits for one event. Each call replaces `onerror`, so a failure rejects the latest wait.
 */
function next(video: HTMLVideoElement, event: string) {
  return new Promise<unknown>((resolve, reject) => {
    video.addEventListener(event, resolve, { once: true });
    video.onerror = () => reject(new Error('This video cannot be read here. Try an MP4 or WEBM.'));
  });
}

async function readAnimated(file: File): Promise<FrameSource> {
  try {
    const decoder = new ImageDecoder({ data: await file.arrayBuffer(), type: file.type });
    // The frame count is final only when all data has been parsed.
    await Promise.all([decoder.tracks.ready, decoder.completed]);
    const count = decoder.tracks.selectedTrack?.frameCount || 1;
    const limit = Math.min(MAX_FRAMES, count);
    // From 4 frames up, one loop takes a second, as 10 frames play at 10 fps. Shorter ones play at
    // 4 fps.
    return { fps: Math.max(4, limit), frames: decoded(decoder, count, limit) };
  } catch {
    throw new Error(NO_GIF);
  }
}

const NO_GIF = 'Could not read this GIF.';

async function* decoded(decoder: ImageDecoder, count: number, limit: number) {
  try {
    for (let frame = 0; frame < limit; frame++) {
      // Picks frames evenly from the whole GIF instead of its beginning: 30 frames cut to 12 give
      // 0, 2, 5, 7 and so on.
      const { image } = await decoder.decode({ frameIndex: Math.floor((frame * count) / limit) });
      const picture = squareFrame(image, image.displayWidth, image.displayHeight);
      // Closed before the yield, as the consumer may never come back for another frame.
      image.close();
      yield picture;
    }
  } catch {
    throw new Error(NO_GIF);
  } finally {
    decoder.close();
  }
}

async function readStill(file: File): Promise<FrameSource> {
  const picture = await createImageBitmap(file).catch(() => {
    throw new Error(NO_GIF);
  });
  toast('This browser only reads the first frame of a GIF. Use a short video for movement.');
  const only = async function* () {
    yield squareFrame(picture, picture.width, picture.height);
  };
  return { fps: 4, frames: only() };
}

/** Returns the middle of a picture as a square frame. */
function squareFrame(picture: CanvasImageSource, width: number, height: number) {
  const frame = el('canvas');
  frame.width = frame.height = SIDE;
  // Fits the shorter side and lets the longer one overflow equally on both ends: 1920 × 1080
  // becomes about 341 × 192, drawn from x = -75.
  const scale = SIDE / Math.min(width, height);
  const [across, down] = [width * scale, height * scale];
  const pen = frame.getContext('2d');
  if (pen) pen.imageSmoothingQuality = 'high';
  pen?.drawImage(picture, (SIDE - across) / 2, (SIDE - down) / 2, across, down);
  return frame;
}
