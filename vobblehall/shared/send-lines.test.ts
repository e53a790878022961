import { expect, test } from 'vitest';
import { sendLines } from './send-lines.ts';

let isOffline = false;

/** Builds the form, as the panel does whenever it shows a conversation. */
function talkTo(reader: string, refused: (error: unknown) => void = () => {}) {
  const field = Object.assign(new EventTarget(), { value: '', dataset: {} });
  const form = {} as HTMLFormElement;
  const send = async () => {
    if (isOffline) throw new Error('offline');
  };
  sendLines(form, field as never, send, refused, reader);
  const write = (words: string) => {
    field.value = words;
    field.dispatchEvent(new Event('input'));
  };
  const say = (words: string) => {
    write(words);
    form.onsubmit?.({ preventDefault() {} } as SubmitEvent);
  };
  return { field, write, say };
}

const answered = () => new Promise((done) => setTimeout(done));

test('drafts of messages are stored per receiver', () => {
  talkTo('@ben').write('Carla must not know');
  expect(talkTo('@carla').field.value).toBe('');
  expect(talkTo('@ben').field.value).toBe('Carla must not know');
});

test.each([
  ['the player has written on', () => talkTo('@a'), 0],
  ['the panel was rebuilt before the city answered', () => talkTo('@b'), 1],
  ['the player has left and come back after that', () => talkTo('@c'), 2],
])('all lines written offline return to the field, even if %s', async (_, open, leavesAt) => {
  const first = open();
  isOffline = true;
  first.say('See you at eight.');
  first.say('I bring the cake.');
  first.write('Hello?');
  let last = leavesAt === 1 ? open() : first;
  await answered();
  if (leavesAt === 2) last = open();
  expect(last.field.value, 'nothing takes the place of what was begun').toBe('Hello?');
  isOffline = false;
  last.say('Hello?');
  expect(last.field.value).toBe('');
  await answered();
  expect(last.field.value).toBe('See you at eight. I bring the cake.');
});

test('a refused line is back in the field before its writer is told', async () => {
  isOffline = true;
  let shownLines = '';
  const talk = talkTo('@d', () => {
    shownLines = talk.field.value;
  });
  talk.say('Hello!');
  await answered();
  expect(shownLines).toBe('Hello!');
});
