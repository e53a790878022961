-- Offers expire after a week, or when the lender or borrower leaves the clan.
alter table loans add column offered_at timestamptz not null default now();
update loans set status = 'cancelled', closed_at = now() from players lenders, players borrowers
  where status = 'offered' and lenders.id = lender and borrowers.id = borrower
    and (lenders.clan = borrowers.clan) is not true;
