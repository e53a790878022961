-- The wallets that came by an invitation link, and its owner.
create table invitations (
  wallet text primary key,
  inviter text not null,
  at timestamptz not null
);
create index on invitations (inviter);
