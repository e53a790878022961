-- In which sitting a work was saved last: whoever goes on there has its latest version, though the answer may have got lost.
alter table creations add column sitting text;
