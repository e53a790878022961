type Field = HTMLInputElement | HTMLTextAreaElement;

/** A conversation with unsent text. */
interface Draft {
  /** The latest field, as the panel may rebuild it. */
  field: Field;
  /** The text in the field. */
  words: string;
  /** Lines that failed to send, and aren't in the field yet. */
  back: string[];
  /** The number of lines that are still being sent. */
  left: number;
  sending: Promise<unknown>;
}

/** By the `reader` of `sendLines`. */
const drafts = new Map<string, Draft>();

/**
 * Sends what the player writes, line by line. The field is free for the next line immediately. Text that fails to send
 * returns to the field when it's empty. With a `reader`, unsent text survives when the panel changes.
 */
export function sendLines(
  form: HTMLFormElement,
  field: Field,
  send: (text: string) => Promise<unknown>,
  refused: (error: unknown) => void,
  reader?: string,
) {
  const draft = reader === undefined ? undefined : drafts.get(reader);
  const talk = draft ?? { field, words: '', back: [], left: 0, sending: Promise.resolve() };
  talk.field = field;
  if (reader !== undefined) {
    drafts.set(reader, talk);
    field.value = talk.words;
    field.dataset.kept = '';
  }
  field.addEventListener('input', () => {
    if (field !== talk.field) return;
    talk.words = field.value;
    restoreFailed(talk);
  });
  form.onsubmit = (event) => {
    event.preventDefault();
    const text = field.value.trim();
    if (!text) return field.focus();
    talk.left++;
    fill(field, '');
    const settle = () => {
      talk.left--;
      restoreFailed(talk);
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

/** Returns all lines that have failed, such as in a tunnel, to the empty field together. */
function restoreFailed({ field, back, left }: Draft) {
  if (!left && back.length && !field.value) fill(field, back.splice(0).join(' '));
}

function fill(field: Field, text: string) {
  field.value = text;
  field.dispatchEvent(new Event('input'));
}
