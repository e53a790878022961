/** The header by which the backend marks the answer of a procedure that changed nothing. */
export const READS_ONLY = 'x-reads-only';
