type Field = HTMLInputElement | HTMLTextAreaElement;

/** What the player writes to somebody. */
interface Talk {
  /** The one that the panel has built last. */
  field: Field;
  /** What they have begun. */
  words: string;
  /** What was refused, and isn't in the field again yet. */
  back: string[];
  /** How many lines are on their way, one after the other. */
  left: number;
  sending: Promise<unknown>;
}

/** By whom they are with. */
const talks = new Map<string, Talk>();

/**
 * Sends what the player writes, line after line. The field is free for the next one at once, so that nothing written
 * meanwhile gets lost. What was refused can be mended there, as soon as the field is free: whoever has begun anew gets it
 * back once that is sent. Where it is for one reader alone, all of it waits for them while the panel shows others or is
 * built anew.
 */
export function writeLines(
  form: HTMLFormElement,
  field: Field,
  send: (text: string) => Promise<unknown>,
  refused: (error: unknown) => void,
  reader?: string,
) {
  const known = reader === undefined ? undefined : talks.get(reader);
  const talk = known ?? { field, words: '', back: [], left: 0, sending: Promise.resolve() };
  talk.field = field;
  if (reader !== undefined) {
    talks.set(reader, talk);
    field.value = talk.words;
    field.dataset.kept = '';
  }
  field.addEventListener('input', () => {
    if (field !== talk.field) return;
    talk.words = field.value;
    giveBack(talk);
  });
  form.onsubmit = (event) => {
    event.preventDefault();
    const text = field.value.trim();
    if (!text) return field.focus();
    talk.left++;
    fill(field, '');
    const settle = () => {
      talk.left--;
      giveBack(talk);
    };
    talk.sending = talk.sending
      .then(() => send(text))
      .then(settle, (error) => {
        talk.back.push(text);
        settle();
        refused(error);
      });
  };
}

/** A tunnel swallows several lines, which come back together. */
function giveBack({ field, back, left }: Talk) {
  if (!left && back.length && !field.value) fill(field, back.splice(0).join(' '));
}

function fill(field: Field, text: string) {
  field.value = text;
  field.dispatchEvent(new Event('input'));
}
