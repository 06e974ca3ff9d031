import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { groupStyles, OVERHANG } from './groupStyles';
import { SheetBox, type SheetProps } from './SheetBox';
import { SheetColumn } from './SheetColumn';
import { SheetName } from './SheetName';
import { SidePlayers } from './SidePlayers';

/** The score sheet for four players. Whists are written next to the player from whom they were won. */
export const FourPlayersView = observer(function FourPlayersView({ sheet }: SheetProps) {
  const overhang = OVERHANG * sheet.scaleFactor;
  return (
    <SheetBox sheet={sheet} lineup="pool_lineup_4">
      <SidePlayers sheet={sheet} whistHeight={155} crossHeight={255} />
      <View style={groupStyles.layer}>
        <View style={[groupStyles.North, { top: -overhang }]}>
          <View style={groupStyles.row}>
            <SheetColumn
              sheet={sheet}
              side="North"
              column="whistPrev"
              width={140}
              height={190}
              align="bottom"
            />
            <SheetColumn
              sheet={sheet}
              side="North"
              column="whistCross"
              width={200}
              height={190}
              align="bottom"
            />
            <SheetColumn
              sheet={sheet}
              side="North"
              column="whistNext"
              width={140}
              height={190}
              align="bottom"
            />
          </View>
          <SheetColumn sheet={sheet} side="North" column="pool" width={330} height={85} threshold={52} />
          <SheetColumn sheet={sheet} side="North" column="heap" width={190} height={80} threshold={52} />
          <SheetName sheet={sheet} side="North" />
        </View>
        <View style={[groupStyles.South, { top: overhang }]}>
          <SheetName sheet={sheet} side="South" />
          <SheetColumn sheet={sheet} side="South" column="heap" width={190} height={80} threshold={52} />
          <SheetColumn sheet={sheet} side="South" column="pool" width={330} height={85} threshold={52} />
          <View style={groupStyles.row}>
            <SheetColumn sheet={sheet} side="South" column="whistNext" width={140} height={190} align="top" />
            <SheetColumn
              sheet={sheet}
              side="South"
              column="whistCross"
              width={200}
              height={190}
              align="top"
            />
            <SheetColumn sheet={sheet} side="South" column="whistPrev" width={140} height={190} align="top" />
          </View>
        </View>
      </View>
    </SheetBox>
  );
});
