import { expect, test } from 'vitest';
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
