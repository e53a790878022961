-- Which wallet arrived through whose link.
create table invitations (
  wallet text primary key,
  inviter text not null,
  at timestamptz not null
);
create index on invitations (inviter);
