import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { bidReplyToString, bidToString, prettyPrintList } from '../../../core/utils/LangUtils';
import { withSign } from '../../../core/utils/NumberUtils';
import type { Side } from '../../../modules/game/Side';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { RoundLogData } from '../../../modules/round/RoundLogData';
import { ScoreLabel } from '../../components/ScoreLabel';
import { Colors } from '../../theme/Colors';
import { HandCell } from './HandCell';
import { LogRow, LogText, logFont } from './LogRow';
import { OfferRows } from './OfferRows';
import { TrickRow } from './TrickRow';

/** The log of a deal, with a column for the talon and one for each seat, beginning with the first hand. */
export const RoundLogView = observer(function RoundLogView({ data }: { data: RoundLogData }) {
  const { name, scoresBySide, hand, playersOrder, playerToSide } = data;
  const columns = playersOrder.map((player) => playerToSide(player)!);
  const isGivenUp = data.offers.some((offer) => offer.isGiveUp);
  const heads = [
    LanguageTranslations.PLAYER_LABEL_TALON,
    LanguageTranslations.PLAYER_LABEL_FIRST,
    LanguageTranslations.PLAYER_LABEL_SECOND,
    LanguageTranslations.PLAYER_LABEL_THIRD,
  ];

  return (
    <View role="table" style={styles.container}>
      <LogRow isGrey>
        {heads.map((head) => (
          <LogText key={head} isMarked isSmall>
            {head}
          </LogText>
        ))}
      </LogRow>
      <LogRow>
        {columns.map((side) => {
          const change = scoresBySide?.[side] ?? 0;
          return (
            <View
              key={side}
              role="columnheader"
              // Screen readers skip the arrow that tells a loss from a win.
              aria-label={change ? `${name[side]}, ${withSign(change)}` : undefined}
              style={styles.player}
            >
              <Text numberOfLines={1} style={[styles.name, logFont()]}>
                {name[side]?.toUpperCase()}
              </Text>
              {scoresBySide && <ScoreLabel delta={change} showMode="DELTA" />}
            </View>
          );
        })}
      </LogRow>
      <View style={styles.divider} />
      <ScrollView style={styles.scroll}>
        <LogRow>
          {columns.map((side) => (
            <HandCell key={side} cards={hand[side]} />
          ))}
        </LogRow>
        <TradeRows data={data} columns={columns} isGivenUp={isGivenUp} />
        <View style={styles.divider} />
        {!isGivenUp && <TrickRows data={data} columns={columns} />}
      </ScrollView>
    </View>
  );
});

interface RowsProps {
  readonly data: RoundLogData;
  /** The sides in the order of the columns. The talon's column also has the titles of the rows. */
  readonly columns: readonly Side[];
}

/** The rows in the log of a deal for the bids, the drop, and the contract with the replies to it. */
const TradeRows = observer(function TradeRows({
  data,
  columns,
  isGivenUp,
}: RowsProps & { isGivenUp: boolean }) {
  const { bid, drop, start_bid, passLabel, playerToSide } = data;
  const [, ...seats] = columns;
  // A declarer who gives up names no contract, but is the only player who hasn't passed.
  const declarer =
    bid.owner === undefined
      ? seats.find((side) => isGivenUp && !data.trade[side]?.is_pass)
      : playerToSide(bid.owner);
  const getAnswer = (side: Side) => {
    if (isGivenUp) return side === declarer ? LanguageTranslations.OFFER_GIVEUP : NONE;
    return side === declarer ? bidToString(bid) : getAnswerText(data, side);
  };
  const tradeTitle = TextUtils.interpolate(LanguageTranslations.LABEL_TRADE, {
    startBid: bidToString(start_bid) ?? '',
    numPass: passLabel,
  });
  const cells = (getText: (side: Side) => string | undefined) =>
    seats.map((side) => (
      <LogText key={side} isMarked={side === declarer && !isGivenUp}>
        {getText(side)}
      </LogText>
    ));

  return (
    <>
      <LogRow isGrey>
        <LogText isTitle>{tradeTitle}</LogText>
        {cells((side) => getBidText(data, side))}
      </LogRow>
      {drop && !drop.isDummy && (
        <LogRow isGrey>
          <LogText isTitle>{LanguageTranslations.LABEL_DROP}</LogText>
          {cells((side) => (side === declarer ? prettyPrintList(drop.cards) : undefined))}
        </LogRow>
      )}
      {!bid.is_pass && (
        <LogRow>
          <LogText isTitle>{LanguageTranslations.LABEL_ORDER}</LogText>
          {cells(getAnswer)}
        </LogRow>
      )}
    </>
  );
});

/** Returns a player's last bid as text. After a pass, it also names the player's highest bid, if any. */
function getBidText({ trade, trade_highest }: RoundLogData, side: Side): string | undefined {
  const last = trade[side];
  const highest = trade_highest[side];
  if (!last?.is_pass || !highest || highest.is_pass) return last && bidToString(last);
  return TextUtils.interpolate(LanguageTranslations.CONTRACT_PASS_LOG, { bid: bidToString(highest) ?? '' });
}

const NONE = '-';

function getAnswerText(data: RoundLogData, side: Side): string {
  const reply = data.trade_reply[side];
  const text = reply && bidReplyToString(reply);
  if (!text) return NONE;
  if (!reply.is_whist || data.isBothWhist) return text;
  const kind = data.isOpen
    ? LanguageTranslations.BUTTON_WHIST_OPEN
    : LanguageTranslations.BUTTON_WHIST_CLOSED;
  return `${text}\n${kind}`;
}

/** The rows for the tricks, each followed by the offers that were made during it. */
const TrickRows = observer(function TrickRows({ data, columns }: RowsProps) {
  const { trick, numPlayers, turns, offers } = data;
  const hasFourth = numPlayers === 4;
  return (
    <>
      <LogRow>
        <LogText isTitle>{LanguageTranslations.LABEL_TRICKS}</LogText>
      </LogRow>
      <LogRow isGrey>
        {columns.map((side, index) => (
          <LogText key={side} isMarked>
            {index === 0 && !hasFourth ? NONE : String(trick[side])}
          </LogText>
        ))}
      </LogRow>
      {turns.map((turn, index) => (
        <View key={index}>
          {turn && <TrickRow turn={turn} number={index + 1} seats={data.playersOrder} />}
          <OfferRows offers={offers.filter((offer) => offer.turn === index)} data={data} />
        </View>
      ))}
    </>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1 },
  player: { flex: 1, minWidth: 0, alignItems: 'center', justifyContent: 'center' },
  name: { maxWidth: '100%', color: Colors.text },
  divider: { height: StyleSheet.hairlineWidth, backgroundColor: Colors.hairline },
  scroll: { flex: 1 },
});
