import { expect, test, vi } from 'vitest';
import { writeLines } from '../shared/write-lines.ts';
import { keepWords } from './begun-words.ts';

/** As the panel builds it anew for whoever it shows. */
function fieldTo(reader: string) {
  const field = Object.assign(new EventTarget(), { value: '', dataset: {} });
  keepWords(field as never, reader);
  return field;
}

function write(field: ReturnType<typeof fieldTo>, words: string) {
  field.value = words;
  field.dispatchEvent(new Event('input'));
}

test('what was begun to one player waits for them, and is never seen in the message to another', () => {
  write(fieldTo('@ben'), 'Carla must not know');
  expect(fieldTo('@carla').value).toBe('');
  expect(fieldTo('@ben').value).toBe('Carla must not know');
});

test('what was refused comes back into the field that is there by then, unless the player has begun anew', async () => {
  for (const [begun, left] of [
    ['', 'Hello!'],
    ['Well', 'Well'],
  ] as const) {
    const field = fieldTo('@dora');
    const form = {} as HTMLFormElement;
    let isTold = (_: unknown) => {};
    const told = new Promise((done) => {
      isTold = done;
    });
    writeLines(form, field as never, () => Promise.reject(new Error('offline')), isTold);
    write(field, 'Hello!');
    form.onsubmit?.({ preventDefault() {} } as SubmitEvent);
    const next = fieldTo('@dora');
    expect(next.value).toBe('');
    write(next, begun);
    await told;
    expect(next.value).toBe(left);
    write(next, '');
  }
});

test('what was refused comes back once what was begun in a newer field is sent', async () => {
  let isOffline = true;
  const send = async () => {
    if (isOffline) throw new Error('offline');
  };
  const say = (field: ReturnType<typeof fieldTo>, words: string) => {
    const form = {} as HTMLFormElement;
    writeLines(form, field as never, send, () => {});
    write(field, words);
    form.onsubmit?.({ preventDefault() {} } as SubmitEvent);
  };
  say(fieldTo('@finn'), 'See you at eight.');
  const next = fieldTo('@finn');
  write(next, 'Hello?');
  await new Promise((done) => setTimeout(done));
  expect(next.value).toBe('Hello?');
  isOffline = false;
  say(next, 'Hello?');
  await vi.waitFor(() => expect(next.value).toBe('See you at eight.'));
});

test('all lines that were written in a tunnel come back, to whoever has begun anew once that is sent', async () => {
  const field = fieldTo('@eve');
  const form = {} as HTMLFormElement;
  let isOffline = true;
  const send = async () => {
    if (isOffline) throw new Error('offline');
  };
  writeLines(form, field as never, send, () => {});
  const say = (words: string) => {
    write(field, words);
    form.onsubmit?.({ preventDefault() {} } as SubmitEvent);
  };
  const both = 'See you at eight. I bring the cake.';
  say('See you at eight.');
  say('I bring the cake.');
  await vi.waitFor(() => expect(field.value).toBe(both));

  say(both);
  write(field, 'Hello?');
  await new Promise((done) => setTimeout(done));
  expect(field.value).toBe('Hello?');
  isOffline = false;
  say('Hello?');
  await vi.waitFor(() => expect(field.value).toBe(both));
});

test('what was refused comes back although the panel was built anew since somebody began anew', async () => {
  const send = async () => {
    throw new Error('offline');
  };
  const form = {} as HTMLFormElement;
  const field = fieldTo('@gus');
  writeLines(form, field as never, send, () => {});
  write(field, 'See you at eight.');
  form.onsubmit?.({ preventDefault() {} } as SubmitEvent);
  write(fieldTo('@gus'), 'Hello?');
  await new Promise((done) => setTimeout(done));
  const latest = fieldTo('@gus');
  expect(latest.value).toBe('Hello?');
  write(latest, '');
  expect(latest.value).toBe('See you at eight.');
});
