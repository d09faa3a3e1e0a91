/*
 * Maps StoredRow to DynamoDB items and back, with the column names that each StoredTable gives.
 * Every read or write first awaits Made, which creates the table if need be and remembers the task
 * by table name. Conditions are checked by the store and not here, so that servers writing at once
 * cannot overtake each other between a look and a write. Large tables are ranked by an index,
 * others are read whole and sorted in memory.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;

namespace DuridaRuvir;

/// <summary>Tables that any number of servers share. Each is made when it is first needed.</summary>
internal sealed class DynamoTables(string address) : ITables, IDisposable
{
    /// <summary>
    /// DynamoDB takes no more keys than this in one batch: 100 to read, 25 to write.
    /// </summary>
    private const int MostRead = 100, MostWritten = 25;

    private readonly AmazonDynamoDBClient client = new(new AmazonDynamoDBConfig { ServiceURL = address });
    /// <summary>
    /// Callers who need the same table wait for the same task. One that failed is replaced at the
    /// next call, so a store that was down for a while does not spoil the table for good.
    /// </summary>
    private readonly ConcurrentDictionary<string, Task> made = [];

    public void Dispose() => client.Dispose();

    /// <summary>
    /// Null means written; otherwise the answer is the row that stood in the way. The item is
    /// replaced as a whole, and fields missing from the new body are gone. The row is read after
    /// the refusal, so it may be newer than the one that caused it.
    /// </summary>
    public async Task<StoredRow?> Put(StoredTable table, StoredRow row, PutOnly only, string seen)
    {
        await Made(table);
        var put = new PutItemRequest(table.Name, Item(table, row));
        if (only == PutOnly.IfHigher)
        {
            // Only a strictly higher order wins: 120 against a stored 120 leaves the older row and
            // returns it. Names go in as placeholders, as DynamoDB reserves many words.
            put.ConditionExpression = "attribute_not_exists(#order) OR #order < :order";
            put.ExpressionAttributeNames = new() { ["#order"] = table.Order };
            put.ExpressionAttributeValues = new() { [":order"] = Number(row.Order) };
        }
        else if (only == PutOnly.IfSeen)
        {
            // The condition looks at the item with this very group and member, so a missing group
            // attribute means that there is no such row yet.
            put.ConditionExpression = "attribute_not_exists(#group) OR #mark = :seen";
            put.ExpressionAttributeNames = new() { ["#group"] = table.Group, ["#mark"] = "mark" };
            put.ExpressionAttributeValues = new() { [":seen"] = new(seen) };
        }
        while (true)
        {
            try
            {
                await client.PutItemAsync(put);
                return null;
            }
            catch (ConditionalCheckFailedException)
            {
                // It may be gone by now.
                if (await this.Get(table, row.Group, row.Member) is { } there) return there;
            }
        }
    }

    public async Task<IReadOnlyList<StoredRow>> Top(StoredTable table, string group, int most)
    {
        await Made(table);
        var query = new QueryRequest(table.Name)
        {
            KeyConditionExpression = "#group = :group",
            ExpressionAttributeNames = new() { ["#group"] = table.Group },
            ExpressionAttributeValues = new() { [":group"] = new(group) },
        };
        // An index is sorted, but a moment late.
        if (table.IsLarge) (query.IndexName, query.ScanIndexForward) = (Index(table), false);
        else query.ConsistentRead = true;
        List<StoredRow> rows = [];
        do
        {
            // Asks for no more than is still missing: with most at 2500 and full pages, 1000, 1000
            // and then 500. A small table gets no limit, since its pages come in order of member
            // and the highest may be on the last one.
            if (table.IsLarge) query.Limit = Math.Min(most - rows.Count, 1000);
            var page = await client.QueryAsync(query);
            rows.AddRange(page.Items.Select(i => Row(table, i)));
            query.ExclusiveStartKey = page.LastEvaluatedKey;
        }
        while (query.ExclusiveStartKey is { Count: > 0 } && (!table.IsLarge || rows.Count < most));
        return table.IsLarge ? rows : [.. rows.OrderByDescending(static r => r.Order).Take(most)];
    }

    /// <summary>
    /// Members without a row are simply absent from the answer, and the rows come in no promised
    /// order. Distinct is needed because DynamoDB refuses a batch that names a key twice.
    /// </summary>
    public async Task<IReadOnlyList<StoredRow>> Get(StoredTable table, string group, IReadOnlyCollection<string> members)
    {
        await Made(table);
        List<StoredRow> rows = [];
        foreach (var some in members.Distinct().Chunk(MostRead))
        {
            Dictionary<string, KeysAndAttributes> left = new()
            {
                [table.Name] = new() { Keys = [.. some.Select(m => Key(table, group, m))], ConsistentRead = true },
            };
            for (int attempt = 0; left is { Count: > 0 }; attempt++)
            {
                // No wait before the first attempt, then 100, 200, 400, 800 and 1600 ms, and 2000
                // from there on. The shift stops at 6, so that many attempts cannot overflow it.
                await Patience(attempt);
                var answer = await client.BatchGetItemAsync(new BatchGetItemRequest(left));
                rows.AddRange(answer.Responses.Values.SelectMany(static r => r).Select(i => Row(table, i)));
                // What the store left undone becomes the next request, until nothing is left.
                left = answer.UnprocessedKeys;
            }
        }
        return rows;
    }

    /// <summary>
    /// 26 members make two batches, of 25 and 1. A member that has no row is no error.
    /// </summary>
    public async Task Delete(StoredTable table, string group, IReadOnlyCollection<string> members)
    {
        await Made(table);
        foreach (var some in members.Distinct().Chunk(MostWritten))
        {
            Dictionary<string, List<WriteRequest>> left = new()
            {
                [table.Name] = [.. some.Select(m => new WriteRequest(new DeleteRequest(Key(table, group, m))))],
            };
            for (int attempt = 0; left is { Count: > 0 }; attempt++)
            {
                await Patience(attempt);
                left = (await client.BatchWriteItemAsync(new BatchWriteItemRequest(left))).UnprocessedItems;
            }
        }
    }

    /// <summary>A busy store answers a part and wants to be asked again a little later.</summary>
    private static Task Patience(int attempt) =>
        attempt == 0 ? Task.CompletedTask : Task.Delay(Math.Min(50 << Math.Min(attempt, 6), 2000));

    // ---- rows as items

    private static string Index(StoredTable table) => $"{table.Group}-{table.Order}-index";

    /// <summary>
    /// DynamoDB takes numbers as text, which must not depend on the machine's culture.
    /// </summary>
    private static AttributeValue Number(long n) => new() { N = n.ToString(CultureInfo.InvariantCulture) };

    /// <summary>Where a row is found by its order, that is a number.</summary>
    private static AttributeValue Member(StoredTable table, string member) =>
        table.Member == table.Order ? new() { N = member } : new(member);

    private static Dictionary<string, AttributeValue> Key(StoredTable table, string group, string member) =>
        new() { [table.Group] = new(group), [table.Member] = Member(table, member) };

    private static Dictionary<string, AttributeValue> Item(StoredTable table, StoredRow row)
    {
        var item = Key(table, row.Group, row.Member);
        // Where member and order share a column this overwrites the key's value, so both must
        // state the same number.
        item[table.Order] = Number(row.Order);
        // A body may hold only strings and numbers; null, true or a nested object throws here. Its
        // names must differ from the table's three columns, or they would overwrite them.
        foreach (var (name, value) in row.Body)
            item[name] = value!.GetValueKind() == System.Text.Json.JsonValueKind.Number ? new() { N = value.ToJsonString() }
                : new((string)value!);
        return item;
    }

    /// <summary>
    /// The reverse of Item: the key columns and the order become properties and stay out of the
    /// body. A member stored as a number has no S and is taken from N.
    /// </summary>
    private static StoredRow Row(StoredTable table, Dictionary<string, AttributeValue> item)
    {
        var body = new JsonObject();
        foreach (var (name, value) in item)
            if (name != table.Group && name != table.Member && name != table.Order)
                body[name] = value.N is null ? value.S : JsonNode.Parse(value.N);
        return new(item[table.Group].S, item[table.Member].S ?? item[table.Member].N,
            long.Parse(item[table.Order].N, CultureInfo.InvariantCulture), body);
    }

    // ---- the tables themselves

    private Task Made(StoredTable table) =>
        made.AddOrUpdate(table.Name, _ => Make(table), (_, before) => before.IsFaulted ? Make(table) : before);

    /// <summary>
    /// Creating a table only starts the work, so this asks again every 200 ms until the table is
    /// active. A server that loses the race to create it waits in the same way.
    /// </summary>
    private async Task Make(StoredTable table)
    {
        while (true)
        {
            try
            {
                if ((await client.DescribeTableAsync(table.Name)).Table.TableStatus == TableStatus.ACTIVE) return;
            }
            catch (ResourceNotFoundException)
            {
                try { await client.CreateTableAsync(Plan(table)); }
                catch (ResourceInUseException) { /* another server was first */ }
            }
            await Task.Delay(200);
        }
    }

    private static CreateTableRequest Plan(StoredTable table)
    {
        static List<KeySchemaElement> Keys(string group, string second) => [new(group, KeyType.HASH), new(second, KeyType.RANGE)];
        var plan = new CreateTableRequest
        {
            TableName = table.Name,
            KeySchema = Keys(table.Group, table.Member),
            AttributeDefinitions =
            [
                new(table.Group, ScalarAttributeType.S),
                new(table.Member, table.Member == table.Order ? ScalarAttributeType.N : ScalarAttributeType.S),
            ],
            BillingMode = BillingMode.PAY_PER_REQUEST,
        };
        if (!table.IsLarge) return plan;
        // Definitions may name only columns that a key uses, and each once. So the order is added
        // just for a table with an index, and not where the member already is that column.
        if (table.Member != table.Order) plan.AttributeDefinitions.Add(new(table.Order, ScalarAttributeType.N));
        // The index holds all columns, because Top builds complete rows from it without going back
        // to the table.
        plan.GlobalSecondaryIndexes =
        [
            new() { IndexName = Index(table), KeySchema = Keys(table.Group, table.Order),
                Projection = new() { ProjectionType = ProjectionType.ALL } },
        ];
        return plan;
    }
}
